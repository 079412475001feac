/*
 * Paints soft shadows of skinned figures as flat quads that show a round, blurred picture. Add
 * gets the boxes around each joint's vertices from LumpsOf, which works them out once per model,
 * and AddShadow places each box with its joint's current matrix. Fall flattens the box's half
 * edges along the sunlight, and Ellipse turns them into the two axes of the quad.
 */
#include "engine/render/BodyShadows.h"

#include <algorithm>
#include <cmath>

namespace Ashvane::Engine {

namespace {

constexpr int DiscSize = 32;
constexpr float AboveGround = 0.02f;
constexpr float Softness = 1.4f;  // size of the ellipse relative to the box
constexpr float Darkness = 0.6f;

// A black disc, opaque in the middle and transparent at the edge.
Pixels MakeDisc() {
    Pixels disc(DiscSize, DiscSize);
    for (int y = 0; y < DiscSize; y++) {
        const std::span<Rgba> row = disc.ChangeRow(y);
        for (int x = 0; x < DiscSize; x++) {
            const Vector2 position{(float(x) + 0.5f) / DiscSize * 2 - 1, (float(y) + 0.5f) / DiscSize * 2 - 1};
            // 1 in the middle and 0 from the rim outwards, so the picture's corners are
            // transparent; halfway to the rim the opacity is 0.75 squared, about 0.56.
            const float left = std::max(1 - Dot(position, position), 0.0f);
            row[std::size_t(x)] = ToRgba({0, 0, 0, left * left});
        }
    }
    return disc;
}

struct Box {
    // Starts inside out, so the first point sets both corners and a box without points keeps Low
    // above High.
    Vector3 Low{1e9f, 1e9f, 1e9f}, High{-1e9f, -1e9f, -1e9f};
    void Include(Vector3 point) {
        Low = {std::min(Low.x, point.x), std::min(Low.y, point.y), std::min(Low.z, point.z)};
        High = {std::max(High.x, point.x), std::max(High.y, point.y), std::max(High.z, point.z)};
    }
};

// Projects points onto the ground along the sunlight.
struct Fall {
    Vector3 Sun;
    float Ground;

    // Works for directions and for points given relative to the ground. With Sun {1, -1, 0}, a
    // point 2 high moves 2 along x. Sun.y must not be 0.
    Vector3 operator()(Vector3 way) const { return {way.x - way.y * Sun.x / Sun.y, 0, way.z - way.y * Sun.z / Sun.y}; }
};

// The half axes of the ellipse that a box's shadow forms on the ground.
struct Ellipse {
    Vector3 Longer, Shorter;

    Ellipse(Vector3 a, Vector3 b, Vector3 c) {
        float xx = 0, xz = 0, zz = 0;
        for (const Vector3 half : {a, b, c}) xx += half.x * half.x, xz += half.x * half.z, zz += half.z * half.z;
        // The half axes are the square roots of mean + spread and mean - spread, the eigenvalues
        // of the matrix {xx, xz; xz, zz}. Half edges of 3 along x and 4 along z give 12.5 and 3.5,
        // so axes of 4 and 3.
        const float mean = (xx + zz) / 2, spread = std::sqrt((xx - zz) * (xx - zz) / 4 + xz * xz);
        const Vector3 ahead =
            AngleAxis(-std::atan2(2 * xz, xx - zz) / 2 * RadiansToDegrees, {0, 1, 0}) * Vector3{1, 0, 0};
        Longer = ahead * std::sqrt(mean + spread);
        Shorter = Vector3{-ahead.z, 0, ahead.x} * std::sqrt(std::max(mean - spread, 0.0f));
    }
};

void AddShadow(const Matrix4& at, Vector3 middle, Vector3 half, const Fall& fall, DrawList& paint) {
    Vector3 position = TransformPoint(at, middle);
    const float height = position.y - fall.Ground;
    if (height < 0) return;
    const Ellipse ellipse(fall(TransformVector(at, {half.x, 0, 0})), fall(TransformVector(at, {0, half.y, 0})),
                          fall(TransformVector(at, {0, 0, half.z})));
    // Fall drops points to height 0, so the ground's height is taken off before and added again
    // after.
    position = fall(position - Vector3{0, fall.Ground, 0}) + Vector3{0, fall.Ground + AboveGround, 0};
    const Vector3 ahead = ellipse.Longer * Softness, aside = ellipse.Shorter * Softness;
    const Rgba tint = ToRgba({1, 1, 1, Darkness / (1 + height * 0.3f)});  // fainter with rising height
    paint.AddQuad({{{position - ahead - aside, {0, 0}, tint},
                    {position + ahead - aside, {1, 0}, tint},
                    {position + ahead + aside, {1, 1}, tint},
                    {position - ahead + aside, {0, 1}, tint}}});
}

}  // namespace

BodyShadows::BodyShadows() : m_Disc(MakeDisc()) {}

const std::vector<BodyShadows::Lump>& BodyShadows::LumpsOf(const Figure& figure) {
    Body& body = m_Bodies[figure.Shape->InstanceId()];
    if (body.Shape) return body.Lumps;
    body.Shape = figure.Shape;
    const Skin& skin = figure.Shape->Skins.front();
    std::vector<Box> boxes(skin.InverseBinds.size());
    for (const MeshPart& part : figure.Shape->Meshes[std::size_t(figure.Mesh)].Parts) {
        for (std::size_t i = 0; i < part.Positions.size(); i++) {
            // Each vertex counts for its first joint alone, whatever other joints move it.
            const std::size_t joint = part.Joints[i][0];
            const Vector3 there = TransformPoint(skin.InverseBinds[joint], part.Positions[i]);
            boxes[joint].Include({-there.x, there.y, there.z});  // from the file's axes, which mirror x
        }
    }
    for (std::size_t i = 0; i < boxes.size(); i++) {
        const Box& box = boxes[i];
        if (box.Low.x > box.High.x) continue;  // the joint moves no vertices
        body.Lumps.push_back({i, (box.Low + box.High) / 2, (box.High - box.Low) / 2});
    }
    return body.Lumps;
}

void BodyShadows::Add(const FrameData& frame, DrawList& paint) {
    // LumpsOf would add to the old lumps of an entry whose reference is empty, so such entries go
    // first.
    std::erase_if(m_Bodies, [](const auto& entry) { return !entry.second.Shape; });
    Fall fall{frame.SceneSun.Direction, frame.Ground};
    // Also keeps Fall from dividing by 0. A sun at {0.9, -0.1, 0} shifts shadows by 3 for each
    // unit of height instead of 9.
    fall.Sun.y = std::min(fall.Sun.y, -0.3f);  // limits the length of shadows when the sun is low
    paint.Use(&m_Disc);
    for (const Figure& figure : frame.Figures) {
        if (figure.Bones.empty() || !CastsShadow(figure, frame.Ground)) continue;
        for (const Lump& lump : LumpsOf(figure)) {
            AddShadow(figure.World * figure.Bones[lump.Bone], lump.Middle, lump.Half, fall, paint);
        }
    }
}

}  // namespace Ashvane::Engine
