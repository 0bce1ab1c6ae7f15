using Oravine.Game.Base.Common;
using Oravine.Game.Play.Levels.Expert;

namespace Oravine.Game.Play.Levels;

/// <summary>How players see that a level is hard.</summary>
public static class DifficultyLook
{
    /// <param name="normal">The colour for all other levels.</param>
    public static Tone ToneOf(LevelDifficulty difficulty, Tone normal) => difficulty switch
    {
        LevelDifficulty.Hard => Tone.Orange,
        LevelDifficulty.SuperHard => Tone.Red,
        LevelDifficulty.Expert => Tone.Calm,
        _ => normal,
    };

    /// <summary>Nothing for a level like others.</summary>
    public static Text NameOf(LevelDifficulty difficulty) => difficulty switch
    {
        LevelDifficulty.Hard => Text.Of("LEVEL_HARD"),
        LevelDifficulty.SuperHard => Text.Of("LEVEL_SUPER_HARD"),
        LevelDifficulty.Expert => ExpertLevelUIConst.Difficulty,
        _ => default,
    };
}
