#pragma once

class Checker;

// The rules that the game relies on. A broken rule would lead to a run that is stuck, a card with a wrong number, or
// something missing on the screen.
void CheckReferences(Checker& check);  // ids of rows, addresses of assets, lengths of parallel lists
void CheckFights(Checker& check);      // abilities, monsters, waves
void CheckHeroes(Checker& check);      // roles, their levels, global values, texts
void CheckWishes(Checker& check);
void CheckRooms(Checker& check);  // rooms and chapters
void CheckDramas(Checker& check);
