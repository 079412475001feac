#pragma once

#include <string>
#include <utility>

#include "engine/base/Listener.h"
#include "kit/runtime/events/Subject.h"

// Events of new versions of the app and of downloads, and questions to the player about them.
namespace Halvexkit {

enum class AppUpdateResult { Newest, Suggested, Force };

class CheckUpdateEvent : public Subject<CheckUpdateEvent> {
public:
    enum CheckUpdateEventType {
        CHECK_UPDATE_EVENT_TYPE_START,
        CHECK_UPDATE_EVENT_TYPE_FINISH,
        CHECK_UPDATE_EVENT_TYPE_FAILURE
    };

    CheckUpdateEventType checkUpdateEventType = CHECK_UPDATE_EVENT_TYPE_START;
    AppUpdateResult updateResult = AppUpdateResult::Newest;
    std::string errno_;  // `errno` is a macro

    CheckUpdateEvent& Data(CheckUpdateEventType type, AppUpdateResult result, std::string error) {
        checkUpdateEventType = type, updateResult = result, errno_ = std::move(error);
        return *this;
    }
};

// Asks the game to show a message window.
class ConfirmWindowEvent : public Subject<ConfirmWindowEvent> {
public:
    struct UIData {
        std::string DescString;
        Engine::Listener<> OKCallback;
        std::string OKButtonText;
        bool HasCancelButton = false;
        Engine::Listener<> CancelCallback;
        std::string CancelButtonText;
        bool HasCloseButton = true, HasOkButton = true;
    };
    UIData UiData;

    ConfirmWindowEvent& Data(UIData uiData) {
        UiData = std::move(uiData);
        return *this;
    }
};

// A download has ended. `stage` is "finish", or "DiskFullException" or "IOException" when the file couldn't be written.
class DownloadFileEvent : public Subject<DownloadFileEvent> {
public:
    std::string name, stage, data;
    int bytesDownloaded = 0;

    DownloadFileEvent& Data(std::string fileName, std::string itsStage, int bytes, std::string itsData) {
        name = std::move(fileName), stage = std::move(itsStage), data = std::move(itsData);
        bytesDownloaded = bytes;
        return *this;
    }
};

class AssetCheckClearEvent : public Subject<AssetCheckClearEvent> {};  // loaded resources are about to be cleared
class DiskFullEvent : public Subject<DiskFullEvent> {};

}  // namespace Halvexkit
