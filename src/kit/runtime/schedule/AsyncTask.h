#pragma once

#include <exception>

namespace Halvexkit::AsyncTask {

enum class Priority { Low, Normal, High };

// A task for AsyncTaskManager. Tasks run in the order in which they were added; their priority has no effect.
class Task {
public:
    virtual ~Task() = default;
    virtual AsyncTask::Priority Priority() const { return AsyncTask::Priority::Normal; }
    virtual bool ThreadSafe() const { return true; }
    virtual void Execute() = 0;   // on the worker thread
    virtual void OnFinish() = 0;  // on the main thread, also after a failure

    std::exception_ptr exception;  // the exception that `Execute` has thrown
};

}  // namespace Halvexkit::AsyncTask
