#pragma once

namespace Tables {

// Weights for the types, slots and qualities of offered wishes.
struct GodWishAlgorithm {
    int ID = 0;
    int DoubleWishRandonWeight = 0;
    int LegendWishRandonWeight = 0;
    int CommonWishRandonWeight = 0;
    int NotFullMainWishRandomWeight = 0;  // while a main slot is free
    int NotFullMinorWishRandomWeight = 0;
    int FullMainWishRandomWeight = 0;  // once all main slots are taken
    int FullMinorWishRandomWeight = 0;
    int FirstLayerMinorRandomWeight = 0;
    int SecondLayerMinorRandomWeight = 0;
    int EmptySlotRandomWeight = 0;
    int NotEmptySlotRandomWeight = 0;
    int WhiteQualityRandomWeight = 0;
    int BlueQualityRandomWeight = 0;
    int PurpleQualityRandomWeight = 0;
    int OrangeQualityRandomWeight = 0;
    int NormalAttackRandomWeight = 0;
    int SpecialAttackRandomWeight = 0;
    int DashRandomWeight = 0;
    int BefallRandomWeight = 0;
    int OtherMinorRandomWeight = 0;
};

}  // namespace Tables
