/*
 * Gathers in one place the strings by which code asks for assets, so that a changed address needs
 * one edit here. Each constant views a literal, which lives as long as the program, so it can be
 * kept or passed on freely. A constant's name may differ from its text, so search the catalogue
 * for the text.
 */
#pragma once

#include <string_view>

namespace Ashvane::AddressDefine {

// Addresses that code names. The catalogue must have those that are used.
inline constexpr std::string_view HotfixPatch = "Ashvane.patch";
inline constexpr std::string_view PreStory = "P_PreStory_Root";
inline constexpr std::string_view DataTableConfig = "TableData";
inline constexpr std::string_view Sound = "Sound";
inline constexpr std::string_view DamageElement = "DamageElement";
inline constexpr std::string_view BloodElement = "BloodElement";
inline constexpr std::string_view ComboKillCurve = "ComboKillCurve";
inline constexpr std::string_view FinalKillCurve = "FinalKillCurve";
// For `AddressableUtility::LoadObjects`, which loads everything under a label.
inline constexpr std::string_view DynamicSpriteLable = "DynamicSprite";  // a label, not an address
inline constexpr std::string_view UnlockTemplate = "UnlockTemplate";
inline constexpr std::string_view RoleProfileTemplate = "RoleProfileTemplate";
inline constexpr std::string_view FelixAndCat = "FelixAndCat";
inline constexpr std::string_view FelixAndCat1 = "FelixAndCat1";
inline constexpr std::string_view FelixAndCat2 = "FelixAndCat2";
inline constexpr std::string_view FelixAndCat1_1 = "FelixAndCat1_1";
// The text of these three contains a space, unlike the constant's name.
inline constexpr std::string_view FelixFight1 = "Felix Fight1";
inline constexpr std::string_view FelixFight2 = "Felix Fight2";
inline constexpr std::string_view FelixFight3 = "Felix Fight3";
inline constexpr std::string_view FlashCurve = "FlashCurve";
inline constexpr std::string_view FootPrint = "FootPrint";
inline constexpr std::string_view RebirthCurve = "RebirthCurve";
// Not an address by itself: copy it into a std::string and append the id, so that chapter 3 gives
// "CmTranslateCurveMeetBoss_3".
inline constexpr std::string_view CameraMoveToBossCurvePrefix = "CmTranslateCurveMeetBoss_";  // plus the chapter id
inline constexpr std::string_view TouchBoard = "TouchBoard";

}  // namespace Ashvane::AddressDefine
