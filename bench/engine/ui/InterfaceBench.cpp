/*
 * Measures the user interface with a full screen of a hundred cards: drawing it, finding the
 * widget at a point, and measuring a text by itself. Screenful builds the cards under one canvas
 * in a world of its own. Put makes each widget and sets its place relative to its parent, so the
 * parts of a card are placed from the card's middle.
 */
#include <benchmark/benchmark.h>

#include "engine/base/PerWorld.h"
#include "engine/render/RenderWorld.h"
#include "engine/scene/Objects.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Interface.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Text.h"

using namespace Ashvane::Engine;

namespace {

// A full screen: 100 cards, each a frame with an icon and two lines of text.
class Screenful {
public:
    Screenful() {
        SceneObject& canvas = CreateObject("Canvas");
        canvas.Add<Canvas>();
        for (int i = 0; i < 100; i++) {
            RectTransform& card =
                Put(canvas.GetTransform(), {float(i % 10) * 190 - 855, float(i / 10) * 105 - 472}, {180, 95});
            card.Object().Add<Image>();
            Put(card, {-60, 0}, {48, 48}).Object().Add<Image>();
            Put(card, {20, 20}, {120, 30}).Object().Add<Text>().Content = "Plough and Harvest";
            // Mixes Latin and Chinese characters, so the layout has to deal with both in one line.
            Put(card, {20, -20}, {120, 30}).Object().Add<Text>().Content = "Lv.2 灰烬之上";
        }
        // Draws once beforehand, so that what only the first drawing has to do stays out of the
        // loops.
        PerWorld<Interface>().Draw();
    }

private:
    WorldState m_World;

    static RectTransform& Put(Transform& parent, Vector2 middle, Vector2 size) {
        // Relies on a widget having a RectTransform, as the result is used without a test.
        RectTransform& place = *RectTransform::Of(&CreateWidget("", &parent).GetTransform());
        place.AnchoredPosition = middle, place.Size = size;
        return place;
    }
};

void DrawsAFullScreen(benchmark::State& state) {
    const Screenful screen;
    for (auto _ : state) {
        PerWorld<Interface>().Draw();
        // Empties the overlay each time, or the pictures of all iterations would pile up in it.
        // This is part of the measured time.
        PerWorld<RenderWorld>().Overlay().Clear();
    }
}
BENCHMARK(DrawsAFullScreen)->Unit(benchmark::kMicrosecond);

void FindsWhatIsTouched(benchmark::State& state) {
    const Screenful screen;
    for (auto _ : state) benchmark::DoNotOptimize(PerWorld<Interface>().Hit({5, 5}));  // the card that is tested last
}
BENCHMARK(FindsWhatIsTouched)->Unit(benchmark::kMicrosecond);

void MeasuresAText(benchmark::State& state) {
    const WorldState world;
    Text& text = CreateWidget("Text").Add<Text>();
    int number = 0;
    for (auto _ : state) {
        // A new text in each iteration, so that a size kept from the last one cannot serve as the
        // answer.
        text.Content = std::to_string(number++);
        benchmark::DoNotOptimize(text.Preferred());
    }
}
BENCHMARK(MeasuresAText)->Unit(benchmark::kMicrosecond);

}  // namespace
