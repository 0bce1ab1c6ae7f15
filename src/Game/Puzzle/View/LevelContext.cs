using Oravine.Game.Base.Kits.Pools;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Configuration;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Model.Treadmill;
using Oravine.Game.Puzzle.Rules.Queue;

namespace Oravine.Game.Puzzle.View;

/// <summary>What all views of one attempt share.</summary>
public sealed record LevelContext(
    VedevIvuveLevelState State,
    VedevIvuveLevelLayout Layout,
    VedevIvuveConfiguration Configuration,
    TreadmillTrack Track,
    IObjectPool Pool,
    IVedevIvuveAnimationsScheduler Animations,
    MachineTaps Taps,
    Container Container,
    GumbrookLevelTheme? Theme)
{
    public VedevIvuveWorld World => State.World;

    public VedevIvuveShooterAnimationsConfiguration Timing => Configuration.ShootersAnimationsConfiguration;

    public string ColorIdOf(int colorIndex) => Layout.AvailableColors[colorIndex];
}
