#pragma once

#include "engine/base/Listener.h"
#include "ui/ViewBase.h"

namespace Ashvane {

// A screen that plays the sentences of a drama, as `DramaPlayer` sees it.
class IDialog : public ViewBase {
public:
    using ViewBase::ViewBase;

    // Shows the screen with this sentence and those that follow it. `onPrintOver` is called once, after the last one.
    // Does nothing for an unknown sentence.
    virtual void PlaySentence(int sentenceId, const Engine::Listener<>& onPrintOver) = 0;
    virtual bool HasBegun() const = 0;                        // whether words of the current drama have been shown
    virtual bool GoesOnWithoutRoom() const { return false; }  // whether they can be read between two rooms
};

}  // namespace Ashvane
