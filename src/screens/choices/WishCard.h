#pragma once

#include "data/rows/GodWish.h"
#include "engine/base/Listener.h"
#include "engine/data/OptionalRef.h"
#include "engine/scene/Component.h"
#include "engine/ui/Fwd.h"
#include "engine/ui/Pointer.h"
#include "screens/RowPicture.h"
#include "screens/choices/WishEffects.h"

namespace Ashvane {

// A card with one of the wishes that a reward offers. A card without a wish is hidden.
class WishCard : public Engine::Component, public Engine::PointerClick {
public:
    WishEffects EfDic;
    Engine::Ref<Engine::Image> ImageSelected;
    Engine::OptionalRef<Engine::Image> ImageGod;  // the god who grants the wish
    Engine::Listener<WishCard&> OnClicked;        // set by the screen

    const Tables::GodWish* Wish() const { return m_Wish; }
    int WishID() const { return m_Wish != nullptr ? m_Wish->ID : 0; }
    virtual Engine::Image& Icon() const = 0;

    void Select() { SetSelected(true); }
    void Unselect() { SetSelected(false); }
    void PlaySelectEf() const;

    void OnPointerClick(Engine::Pointer&) override { OnClicked(*this); }

protected:
    void OnDisable() override { EfDic.Hide(); }
    // `loaded` is called once the icon is loaded, or has failed to load.
    void Show(const Tables::GodWish* wish, const Engine::Listener<>& loaded);

private:
    void SetSelected(bool isSelected) const;
    void ShowGod();

    const Tables::GodWish* m_Wish = nullptr;
    RowPicture m_Icon, m_God;
};

}  // namespace Ashvane
