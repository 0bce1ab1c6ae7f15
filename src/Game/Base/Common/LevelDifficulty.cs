namespace Oravine.Game.Base.Common;

/// <summary>How hard a level is, as its signs and rewards show it.</summary>
public enum LevelDifficulty
{
    Normal = 0,
    Hard = 1,
    SuperHard = 2,
    EGT = 3,
    Expert = 4,
    EGTEligible = 5,
}
