#include "engine/data/Kinds.h"
#include "engine/scene/References.h"
#include "engine/ui/Button.h"
#include "kit/assets/check/AssetCheck.h"

namespace Halvexkit::Asset {

// The hidden entry to the check: a fixed number of taps on each of two buttons, in any order, repeated `loopTime` more
// times. After a tap too many on one button the check can't be opened any more.
class EnterAssetCheck : public Engine::Component {
public:
    Engine::Ref<Engine::Button> Left, Right;
    int loopTime = 0;  // how often the taps must be repeated

protected:
    void OnStart() override {
        if (Left) Left->Clicked.Add(Engine::Bind<&EnterAssetCheck::LeftOnClick>(*this));
        if (Right) Right->Clicked.Add(Engine::Bind<&EnterAssetCheck::RightOnClick>(*this));
    }

private:
    static constexpr int Taps = 5;  // on each button

    void LeftOnClick() {
        m_LeftCnt++;
        Enter();
    }
    void RightOnClick() {
        m_RightCnt++;
        Enter();
    }
    void Enter() {
        if (m_Enter || m_LeftCnt != Taps || m_RightCnt != Taps) return;
        if (loopTime < 1) {
            m_Enter = true;
            AssetCheck::CheckStart();
        } else {
            m_LeftCnt = m_RightCnt = 0;
            loopTime--;
        }
    }

    int m_LeftCnt = 0, m_RightCnt = 0;
    bool m_Enter = false;
};

}  // namespace Halvexkit::Asset

DESCRIBE(Halvexkit::Asset::EnterAssetCheck, (), Left, Right, loopTime);

namespace Ashvane {

using Halvexkit::Asset::EnterAssetCheck;
CONTENT_KIND(Engine::Component, EnterAssetCheck);

}  // namespace Ashvane
