/*
 * Fires bullets described in JSON into a simulated fight world, advances it in steps of 0.02 s and
 * checks what the bullets did to targets, effects, sounds, the camera and each other. The fixture
 * writes a small content folder first and starts the world on it. A test then describes a bullet,
 * emits it and runs frames, since templates load and delays pass only as the world advances.
 * Bullet objects are pooled, so a raw pointer stays usable after a bullet ends and may then mean
 * the next one; a lease turns false when its own bullet ends. Descriptors stay owned by the
 * fixture, so tests can edit them between shots.
 */
#include "combat/bullets/Bullet.h"

#include <gmock/gmock.h>

#include <fstream>
#include <iterator>

#include "combat/DamageSystem.h"
#include "combat/bullets/BulletRange.h"
#include "effects/VFXInstance.h"
#include "effects/VFXSystem.h"
#include "engine/audio/AudioSource.h"
#include "engine/cameras/VirtualCamera.h"
#include "support/SmallContent.h"

namespace Ashvane {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

using Engine::Vector3;

// The templates differ in how they end: "Spark" has a lifetime of 0.1 s and vanishes by itself,
// while "Flame" sets none, so a "Flame" that disappears was removed by something else.
struct Effects : Engine::SmallContent {
    Effects() {
        Add("Flame", "template", R"({"components": [{"kind": "VFXInstance"}]})");
        Add("Spark", "template", R"({"components": [{"kind": "VFXInstance", "LifeTime": 0.1}]})");
        Add("Sound", "template", R"({"components": [{"kind": "AudioSource"}, {"kind": "AudioElement"}]})");
        // The clip is read in binary mode through stream buffer iterators because formatted
        // reading would skip bytes that look like white space. The path is joined by the
        // preprocessor, so the macro must be a string literal.
        std::ifstream sound(ASHVANE_CONTENT "/sounds/AU_Hero_Dash.ogg", std::ios::binary);
        Add("Hum", "audio clip", std::string(std::istreambuf_iterator(sound), {}));
    }
};

// The order of the bases matters: `Effects` is constructed first, so its folder is filled before
// `BulletRange` starts the world on it, and it is destroyed last, after the world has gone.
class BulletTest : private Effects, public BulletRange {
protected:
    BulletTest() : BulletRange(Effects::Path()) {}

    // The active instances of one effect.
    static std::vector<VFXInstance*> Shown(std::string_view name) {
        // The pool's root isn't exposed by name, so it is found as the parent of the system's
        // empty effect. Instances that were moved elsewhere in the scene wouldn't be found here.
        const Engine::Transform& pool = *SystemController::VFXSystem->Empty().GetTransform().Parent();
        std::vector<VFXInstance*> shown = pool.Object().Below<VFXInstance>();
        std::erase_if(shown, [&](const VFXInstance* effect) { return effect->Object().Name != name; });
        return shown;
    }
};

TEST_F(BulletTest, ABulletMovesOneStepAfterItsDelay) {
    BulletDescriptor& stone = Describe(R"({
        "Mode": {"kind": "BulletMode_ByCount"}, "Movement": {"kind": "BulletMovement_GoStraight", "Speed": 50},
        "Trigger": {"kind": "BulletTrigger_Sphere", "Radius": 0.1}, "ActiveDelay": 0.05})");
    const Bullet& late = *Emit(stone);
    // Three steps reach 0.06 s, just past the delay of 0.05 s, yet the bullet hasn't moved. The
    // fourth step moves it by 50 * 0.02 = 1 metre.
    m_World.Frames(3);
    EXPECT_EQ(late.Position().z, 0);
    m_World.Frame();
    EXPECT_FLOAT_EQ(late.Position().z, 1);

    // The descriptor is edited for the second shot. Without a delay the first step already moves
    // the bullet.
    stone.ActiveDelay = 0;
    const Bullet& prompt = *Emit(stone);
    m_World.Frame();
    EXPECT_FLOAT_EQ(prompt.Position().z, 1);
}

TEST_F(BulletTest, ABulletThatFollowsKeepsItsOffsetInTheWorld) {
    const BulletDescriptor& aura = Describe(R"({
        "Mode": {"kind": "BulletMode_ByTime", "Duration": 1}, "Movement": {"kind": "BulletMovement_Stay"},
        "Trigger": {"kind": "BulletTrigger_Sphere", "Radius": 1}})");
    Engine::Transform& leader = Engine::CreateObject("Leader").GetTransform();
    // The leader is turned by 90 degrees so that a local and a world offset would differ. The
    // bullet starts 3 metres along world z from it, and takes over its heading: forward becomes +x
    // although the bullet was emitted without a rotation.
    leader.SetPose({5, 0, 0}, Engine::AngleAxis(90, {0, 1, 0}));
    m_Order.Descriptor = &aura;
    m_Order.Scale = 2;
    const Bullet& bullet = *SystemController::BulletSystem->EmitBullet(m_Shooter, {5, 0, 3}, {}, m_Order, &leader);
    EXPECT_EQ(bullet.GetTransform().Forward(), (Vector3{1, 0, 0}));
    // With the leader back at the origin and unturned, the bullet must be at (0, 0, 3). An offset
    // kept in the leader's space would have turned with it and ended up on the x axis.
    leader.SetPose({0, 0, 0}, {});
    m_World.Frame();
    EXPECT_EQ(bullet.Position(), (Vector3{0, 0, 3}));
    EXPECT_EQ(bullet.GetTransform().LocalScale(), (Vector3{2, 2, 2}));
}

// Which actors stop bullets, and what happens to a monster's bullet.
TEST_F(BulletTest, OnlyTheHeroStopsBulletsAndOnlyThoseOfOthers) {
    constexpr auto Json = R"({
        "Mode": {"kind": "BulletMode_ByTime", "Duration": 9}, "Movement": {"kind": "BulletMovement_Stay"},
        "Trigger": {"kind": "BulletTrigger_Sphere", "Radius": 1}})";
    // Three descriptors from the same JSON differ in two flags: `plain` can be destroyed but not
    // reflected, `mirrored` can be reflected but not destroyed, and `hard` can be neither.
    BulletDescriptor &plain = Describe(Json), &hard = Describe(Json), &mirrored = Describe(Json);
    plain.CanBeReflectByHit = false;
    hard.CanBeDestroyByHit = hard.CanBeReflectByHit = false;
    mirrored.CanBeDestroyByHit = false;
    const int hero = LayerDefine::Player().Index, monster = LayerDefine::Monster().Index;
    const struct {
        BulletDescriptor& Shot;
        int Maker, Striker;
        DamageTag Tag;
        bool Ends;
    } cases[] = {
        {plain, monster, hero, DamageTag::None, true},     {plain, monster, monster, DamageTag::None, false},
        {plain, hero, hero, DamageTag::None, false},       {hard, monster, hero, DamageTag::Reflect, false},
        {mirrored, monster, hero, DamageTag::None, false},
    };
    TestMaker striker;
    for (const auto& [shot, maker, by, tag, ends] : cases) {
        m_Shooter.OnLayer = maker;
        striker.OnLayer = by;
        // Each case needs a fresh bullet, as the one before may have ended. The lease shows
        // whether this bullet ended, which a pointer into the pool couldn't.
        const Engine::Lease<Bullet> bullet = Emit(shot);
        DamageInfo blow{{.DamageTag = tag}};
        blow.Damage = 1;
        // The return value and the end of the bullet are checked separately, so a hit that is
        // reported but has no effect fails, and so does the reverse.
        EXPECT_EQ(DamageSystem::ApplyDamage(striker, *bullet, blow), ends);
        EXPECT_EQ(!bullet, ends);
    }
}

// The first flame follows the bullet and ends with it. The second starts after 0.1 s, stays where
// it appeared and outlives the bullet.
TEST_F(BulletTest, EffectsStartOnTimeAndCanEndWithTheBullet) {
    const BulletDescriptor& torch = Describe(R"({
        "Mode": {"kind": "BulletMode_ByTime", "Duration": 0.2},
        "Movement": {"kind": "BulletMovement_GoStraight", "Speed": 5},
        "Trigger": {"kind": "BulletTrigger_Sphere", "Radius": 0.1}, "DestroyVFX": "Spark",
        "VFXs": [{"VFX": "Flame", "DestroyTogether": true}, {"VFX": "Flame", "DelayTime": 0.1, "FollowMode": "None"}]})");
    const Engine::Lease<Bullet> bullet = Emit(torch);
    EXPECT_THAT(Shown("Flame"), IsEmpty());
    // Three steps are 0.06 s: enough for the first flame to load and appear, but too early for the
    // one that is delayed by 0.1 s.
    m_World.Frames(3);
    ASSERT_EQ(Shown("Flame").size(), 1u);
    VFXInstance& first = *Shown("Flame")[0];
    EXPECT_EQ(first.GetTransform().Position(), bullet->Position());
    while (bullet) m_World.Frame();
    // One more frame lets the effect of the bullet's end appear. More than a few would be too
    // many, since a "Spark" lasts just 0.1 s.
    m_World.Frame();
    ASSERT_EQ(Shown("Flame").size(), 1u);
    EXPECT_NE(Shown("Flame")[0], &first);
    // At 5 metres a second the bullet moves 0.1 metres a step, so the tolerance accepts a start
    // about one step before or after 0.4.
    EXPECT_NEAR(Shown("Flame")[0]->GetTransform().Position().z, 0.4f, 0.11f);  // the bullet's position at that time
    EXPECT_EQ(Shown("Spark").size(), 1u);
}

// The effect's template is still loading when the bullet ends and its object is reused for another bullet.
TEST_F(BulletTest, ALateEffectDoesntJoinTheNextBullet) {
    BulletDescriptor& candle = Describe(R"({
        "Mode": {"kind": "BulletMode_ByTime", "Duration": 1}, "Movement": {"kind": "BulletMovement_Stay"},
        "Trigger": {"kind": "BulletTrigger_Sphere", "Radius": 0.1},
        "VFXs": [{"VFX": "Flame", "DestroyTogether": true}, {"VFX": "Flame"}]})");
    // Holding the load keeps both flames of the first bullet pending while that bullet ends and
    // its object is given out again.
    m_World.HoldLoads("Flame");
    Bullet* const first = Emit(candle, {1, 0, 0});
    m_World.Frame();
    first->DestroySelf(false);
    // The second bullet gets no effects of its own, so any flame that shows up later was requested
    // by the first one.
    candle.VFXs.clear();
    Bullet* const second = Emit(candle, {2, 0, 0});
    EXPECT_EQ(second, first);
    m_World.ReleaseLoads("Flame");
    m_World.Frames(3);
    // The flame that should end with its bullet never appears, as that bullet is gone. The other
    // one does, at the first bullet's place (1, 0, 0) and not at (2, 0, 0), where the reused
    // object is now.
    ASSERT_EQ(Shown("Flame").size(), 1u);
    EXPECT_EQ(Shown("Flame")[0]->GetTransform().Position(), (Vector3{1, 0, 0}));
}

TEST_F(BulletTest, AnEffectThatHasEndedIsntTakenFromItsNextOwner) {
    const BulletDescriptor& candle = Describe(R"({
        "Mode": {"kind": "BulletMode_ByTime", "Duration": 9}, "Movement": {"kind": "BulletMovement_Stay"},
        "Trigger": {"kind": "BulletTrigger_Sphere", "Radius": 0.1}, "VFXs": [{"VFX": "Spark"}]})");
    const Engine::Lease<Bullet> bullet = Emit(candle);
    // 20 steps are 0.4 s, well beyond the 0.1 s of a "Spark", so the bullet has outlived its
    // effect and the instance can be handed to somebody else.
    m_World.Frames(20);
    EXPECT_THAT(Shown("Spark"), IsEmpty());
    VFXInstance* const taken = SystemController::VFXSystem->GetInstance("Spark", true).Value();
    taken->DontAutoRelease = true;
    Engine::Transform& leader = Engine::CreateObject("Leader").GetTransform();
    TransformFollowerExtension::Follow(&taken->GetTransform(), &leader);
    // Ending the bullet now must neither release the instance nor stop it from following its new
    // leader, which is why the leader moves only afterwards.
    bullet->DestroySelf(true);
    leader.SetPosition({0, 0, 7});
    m_World.Frames(3);
    EXPECT_THAT(Shown("Spark"), ElementsAre(taken));
    EXPECT_EQ(taken->GetTransform().Position(), (Vector3{0, 0, 7}));
}

TEST_F(BulletTest, BulletsThatAreClearedLeaveNothing) {
    Emit(Describe(R"({
        "Mode": {"kind": "BulletMode_ByTime", "Duration": 9}, "Movement": {"kind": "BulletMovement_Stay"},
        "Trigger": {"kind": "BulletTrigger_Sphere", "Radius": 0.1}, "DestroyVFX": "Spark",
        "VFXs": [{"VFX": "Flame", "DestroyTogether": true}, {"VFX": "Flame"}]})"));
    m_World.Frames(3);
    ASSERT_EQ(Shown("Flame").size(), 2u);
    // A `DestroyTime` would normally delay the end of an effect. Clearing must override it, so the
    // next check runs without a frame in between.
    for (VFXInstance* const flame : Shown("Flame")) flame->DestroyTime = 1;  // they would fade
    SystemController::BulletSystem->Clear();
    EXPECT_THAT(Shown("Flame"), IsEmpty());
    // The effect of a bullet's end would need a frame to appear, so its absence can be judged only
    // after one.
    m_World.Frame();
    EXPECT_THAT(Shown("Spark"), IsEmpty());
}

// Such as by an ability that ends all bullets when the hero reflects one.
TEST_F(BulletTest, ABulletMayEndWhileItIsReflected) {
    struct Mirror : TestMaker {
        // The comma operator clears all bullets first and then returns 1. `Reflect` is therefore
        // still running on a bullet that has already ended when the call comes back.
        float ParryBullet() override { return SystemController::BulletSystem->Clear(), 1.0f; }
    } mirror;
    const Engine::Lease<Bullet> bullet = Emit(Describe(R"({
        "Mode": {"kind": "BulletMode_ByTime", "Duration": 9}, "Movement": {"kind": "BulletMovement_Stay"},
        "Trigger": {"kind": "BulletTrigger_Sphere", "Radius": 0.1}})"));
    bullet->Reflect(mirror);
    EXPECT_FALSE(bullet);
}

TEST_F(BulletTest, ALoopingSoundEndsWithItsBullet) {
    const BulletDescriptor& torch = Describe(R"({
        "Mode": {"kind": "BulletMode_ByTime", "Duration": 3}, "Movement": {"kind": "BulletMovement_Stay"},
        "Trigger": {"kind": "BulletTrigger_Sphere", "Radius": 0.1},
        "Audios": [{"Audio": "Hum", "Loop": true, "Volume": 1}]})");
    Bullet* const bullet = Emit(torch);
    m_World.Run(2);
    const auto* const source = Engine::FindRoot("AudioParent")->Below<Engine::AudioSource>().at(0);
    EXPECT_TRUE(source->Playing());
    // The sound must stop within this call: no frame runs before the next check.
    bullet->DestroySelf(false);
    EXPECT_FALSE(source->Playing());
}

TEST_F(BulletTest, ABulletPushesTheViewOnceAfterItsDelay) {
    Engine::SceneObject& view = Engine::CreateObject("MainVirtualCamera");
    view.GetTransform().SetParent(&Engine::CreateObject("CameraParent").GetTransform());
    view.Add<Engine::VirtualCamera>();
    // A reference, not a copy, so the later checks read the camera's current offset.
    const Vector3& offset = view.Add<Engine::CameraOffset>().Offset;
    SystemController::ScheduleAllSystem();
    m_World.Frames(5);
    Emit(Describe(R"({
        "Mode": {"kind": "BulletMode_ByTime", "Duration": 9}, "Movement": {"kind": "BulletMovement_Stay"},
        "Trigger": {"kind": "BulletTrigger_Sphere", "Radius": 0.1}, "ActiveDelay": 0.09, "UseCameraShake": true,
        "CameraShakeDelay": 0.09, "CameraOffsetType": "Distance", "CameraShake": [[0, 1], [0.2, 1]]})"));
    // Both delays add up: 0.09 + 0.09 = 0.18 s, so nothing has moved yet. The curve then holds 1
    // for 0.2 s, which the checks meet at 0.28 s (pushed) and at 0.48 s (over). The last run makes
    // sure that the push doesn't repeat while the bullet still lives.
    m_World.Run(0.18f);
    EXPECT_EQ(offset, Vector3());
    m_World.Run(0.1f);
    EXPECT_EQ(offset, (Vector3{0, 0, 1}));
    m_World.Run(0.2f);
    EXPECT_EQ(offset, Vector3());
    m_World.Run(0.5f);
    EXPECT_EQ(offset, Vector3());
}

TEST_F(BulletTest, OnlyBulletsThatMayDoSoDestroyOthers) {
    const BulletDescriptor& wall = Describe(R"({
        "Mode": {"kind": "BulletMode_ByTime", "Duration": 9}, "Movement": {"kind": "BulletMovement_Stay"},
        "Trigger": {"kind": "BulletTrigger_Box", "Size": [3, 1, 2]}})");
    // The box is 2 metres deep and centred at z = 2, so it fills z from 1 to 3 and an arrow from
    // the origin meets its near side at z = 1.
    const Engine::Lease<Bullet> stone = Emit(wall, {0, 0, 2});
    EXPECT_EQ(stone->Radius(), 2);
    BulletDescriptor& arrow = Describe(R"({
        "Mode": {"kind": "BulletMode_ByCount", "Damage": 1}, "Movement": {"kind": "BulletMovement_GoStraight", "Speed": 20},
        "Trigger": {"kind": "BulletTrigger_Sphere", "Radius": 0.1}, "HitVFX": "Flame"})");
    TestMaker hero;
    hero.OnLayer = LayerDefine::Player().Index;
    m_Order.TargetFilter = TargetFilter::PlayerTarget;
    m_Order.Descriptor = &arrow;
    // The harmless arrow goes first because the wall must still stand for the second. In 0.3 s an
    // arrow flies 20 * 0.3 = 6 metres, so it is beyond the wall when the shared descriptor is
    // changed.
    for (const bool destroys : {false, true}) {
        arrow.CanDestroyOtherBullet = destroys;
        const Engine::Lease<Bullet> shot = SystemController::BulletSystem->EmitBullet(hero, {}, {}, m_Order);
        m_World.Run(0.3f);
        EXPECT_EQ(!stone, destroys);
        EXPECT_TRUE(shot) << "that doesn't count as its hit";
    }
    // Two arrows passed but one effect is shown: an arrow that may not destroy the wall doesn't
    // count as hitting it either.
    ASSERT_EQ(Shown("Flame").size(), 1u);
    EXPECT_NEAR(Shown("Flame")[0]->GetTransform().Position().z, 1, 0.01f) << "on the side that was hit";
}

TEST_F(BulletTest, ABulletPullsTargetsOverTheGroundButNotPastItself) {
    BulletDescriptor& whirl = Describe(R"({
        "Mode": {"kind": "BulletMode_ByTime", "Duration": 0.5}, "Movement": {"kind": "BulletMovement_Stay"},
        "Trigger": {"kind": "BulletTrigger_Sphere", "Radius": 0.1}, "ActiveDelay": 0.09,
        "Features": [{"kind": "BulletFeature_Gather"}]})");
    // The targets cover the limits of the pull: `inside` is straight above the centre and has no
    // distance over the ground, `far` is out of reach, `rooted` refuses to move and `beside` is
    // closer than one step's pull.
    TestFighter &near = Stand({1, 0, 0}), &inside = Stand({0, 2, 0}), &far = Stand({0, 0, 5.1f}),
                &rooted = Stand({-1, 0, 0}), &beside = Stand({0, 0, 0.01f});
    rooted.Rooted = true;
    const Engine::Lease<Bullet> bullet = Emit(whirl);
    // Four steps are 0.08 s, still within the delay of 0.09 s. The fifth step pulls for the first
    // time, by 0.02 s * 0.896 = 0.018 metres.
    m_World.Frames(4);
    EXPECT_EQ(near.Position().x, 1);
    m_World.Frame();
    EXPECT_NEAR(near.Position().x, 1 - 0.02f * 0.896f, 1e-4f);
    while (bullet) m_World.Frame();
    const Vector3 left = near.Position();
    m_World.Frames(5);
    EXPECT_EQ(near.Position(), left);
    EXPECT_GT(left.x, 0);
    EXPECT_NEAR(beside.Position().z, 0, 1e-6f) << "the pull of one frame would reach further";
    EXPECT_EQ(inside.Position(), (Vector3{0, 2, 0}));
    EXPECT_EQ(far.Position().z, 5.1f);
    EXPECT_EQ(rooted.Position().x, -1) << "each creature moves as it can";

    // The feature is moved out and the emptied list entry dropped, so the next bullet starts
    // without one and any pull comes from `AttachFeature`.
    const auto gather = std::move(whirl.Features.at(0));  // as a wish adds it to bullets that fly already
    whirl.Features.clear();
    whirl.ActiveDelay = 0;
    Emit(whirl)->AttachFeature(*gather);
    m_World.Frames(3);
    EXPECT_LT(near.Position().x, left.x);
}

TEST_F(BulletTest, ABulletHitsNobodyOnceItsShooterIsDestroyed) {
    const BulletDescriptor& blast = Describe(R"({
        "Mode": {"kind": "BulletMode_ByTime", "Duration": 0.5, "Damage": 10}, "Movement": {"kind": "BulletMovement_Stay"},
        "Trigger": {"kind": "BulletTrigger_Sphere", "Radius": 3}})");
    auto shooter = std::make_unique<TestMaker>();
    shooter->OnLayer = LayerDefine::Monster().Index;
    // Both targets are within the radius of 3 metres and would be hit in the same step. Whichever
    // is hit first destroys the shooter, so the test counts hits in total and doesn't rely on an
    // order.
    TestFighter* const both[] = {&Stand({1, 0, 0}), &Stand({-1, 0, 0})};
    for (TestFighter* fighter : both) fighter->Answer = [&](DamageResult&) { shooter.reset(); };
    m_Order.Descriptor = &blast;
    SystemController::BulletSystem->EmitBullet(*shooter, {}, {}, m_Order);
    m_World.Frames(3);
    EXPECT_EQ(both[0]->Suffered.size() + both[1]->Suffered.size(), 1u);
}

TEST_F(BulletTest, APooledBulletKeepsItsColliderForTheSameAsset) {
    constexpr auto Json = R"({
        "Mode": {"kind": "BulletMode_ByTime", "Duration": 1}, "Movement": {"kind": "BulletMovement_Stay"},
        "Trigger": {"kind": "BulletTrigger_Sphere", "Radius": 1}})";
    const BulletDescriptor &one = Describe(Json), &other = Describe(Json);
    Bullet* const bullet = Emit(one);
    EXPECT_EQ(bullet->Object().Name, "Bullet 0");
    // The reference turns false when the collider is destroyed. This tells a collider that was
    // replaced from one that was kept and changed.
    const Engine::Ref<Engine::Collider> collider = bullet->Collider();
    bullet->DestroySelf(false);
    EXPECT_EQ(Emit(one)->Collider(), collider.Get());
    bullet->DestroySelf(false);
    // The other descriptor has equal values, yet the collider is replaced: what counts is the
    // asset, not its content. The old collider is gone at once, so the object never carries two.
    EXPECT_EQ(Emit(other), bullet);
    EXPECT_FALSE(collider);
    EXPECT_EQ(bullet->Object().All<Engine::Collider>().size(), 1u);
}

}  // namespace
}  // namespace Ashvane
