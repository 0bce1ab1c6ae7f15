using Oravine.Game.Base.Kits.Pools;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Configuration;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Model.Treadmill;
using Oravine.Game.Puzzle.Rules.Queue;

namespace Oravine.Game.Puzzle.View;

/// <summary>What all views of one attempt share.</summary>
/// <param name="IsInPlay">The board was played unseen before; what comes in with a new one is there already.</param>
public sealed record LevelContext(
    VedevIvuveLevelState State,
    VedevIvuveLevelLayout Layout,
    VedevIvuveConfiguration Configuration,
    TreadmillTrack Track,
    IObjectPool Pool,
    IVedevIvuveAnimationsScheduler Animations,
    MachineTaps Taps,
    Container Container,
    GumbrookLevelTheme? Theme,
    bool IsInPlay)
{
    private readonly IReadOnlyList<string> _colors = Layout.AvailableColors;

    public VedevIvuveLevelState State { get; private set; } = State;

    public VedevIvuveLevelLayout Layout { get; private set; } = Layout;

    public VedevIvuveWorld World => State.World;

    public VedevIvuveShooterAnimationsConfiguration Timing => Configuration.ShootersAnimationsConfiguration;

    /// <summary>The attempt is over. Pooled views hold on to this until they are used again, and must not keep the whole board with it.</summary>
    public void LetGo() => (State, Layout) = (null!, null!);

    public string ColorIdOf(int colorIndex) => _colors[colorIndex];
}
