#include "engine/net/NameLookup.inl"

#include <fcntl.h>
#include <unistd.h>

#include <boost/asio/io_context.hpp>
#include <boost/asio/posix/stream_descriptor.hpp>

#include <cerrno>
#include <future>
#include <memory>
#include <system_error>
#include <thread>
#include <utility>

namespace Ashvane::Engine {

namespace asio = boost::asio;
using boost::system::error_code;

// The thread may outlive the executor, so it only closes its end of a pipe, which the executor watches.
void LookUp(const asio::any_io_executor& executor, std::string host, std::string port,
            std::function<void(error_code, FoundAddresses)> then) {
    using Result = std::pair<error_code, FoundAddresses>;
    const auto fail = [&](int number) { then({number, boost::system::system_category()}, {}); };
    int ends[2];
    if (pipe2(ends, O_CLOEXEC) != 0) return fail(errno);
    const auto answered = std::make_shared<asio::posix::stream_descriptor>(executor, ends[0]);
    std::promise<Result> promise;
    const std::shared_future<Result> result = promise.get_future();
    try {
        std::thread([host = std::move(host), port = std::move(port), promise = std::move(promise),
                     end = ends[1]]() mutable {
            asio::io_context own;
            error_code failure;
            FoundAddresses found = asio::ip::tcp::resolver(own).resolve(host, port, failure);
            promise.set_value({failure, std::move(found)});
            close(end);
        }).detach();
    } catch (const std::system_error& noThread) {
        close(ends[1]);
        return fail(noThread.code().value());
    }
    answered->async_wait(asio::posix::stream_descriptor::wait_read,
                         [answered, result, then = std::move(then)](error_code) {
                             const auto& [failure, found] = result.get();
                             then(failure, found);
                         });
}

}  // namespace Ashvane::Engine
