using Oravine.Engine.Interface;
using Oravine.Engine.Interface.Kit;
using Oravine.Engine.Text;
using Oravine.Game.Base.Common;

namespace Oravine.Game.Puzzle.View.Screen;

/// <summary>What lies over the board while it is played: the level's name, and why a tap was refused.</summary>
public sealed class VedevIvuvePlayScreen : Element
{
    public VedevIvuvePlayScreen(LevelDifficulty difficulty, int level) : base("VedevIvuvePlayScreen")
    {
        Inset = default;
        Content =
        [
            new Headline(Text.Of("LEVEL_TITLE", "Level {0}", level), ToneOf(difficulty), textSize: 64)
            {
                Size = new(400, 132), Dock = Side.Top, Offset = new(0, -84),
            },
            new DeniedTapHint(),
        ];
    }

    private static Tone ToneOf(LevelDifficulty difficulty) => difficulty switch
    {
        LevelDifficulty.Hard => Tone.Yellow,
        LevelDifficulty.SuperHard or LevelDifficulty.Expert => Tone.Red,
        _ => Tone.Calm,
    };
}
