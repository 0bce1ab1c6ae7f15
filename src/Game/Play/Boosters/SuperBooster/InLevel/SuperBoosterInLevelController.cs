using Oravine.Game.Base.Common;
using Oravine.Game.Puzzle.View.Tutorials;

namespace Oravine.Game.Play.Boosters.SuperBooster.InLevel;

/// <summary>The super booster beside the holder: charged, or what is missing.</summary>
public sealed class SuperBoosterInLevelController : Element
{
    internal static readonly Vector3 BadgeScale = new(0.74f);

    private const float AboveHolder = 74;
    private const float FromSide = 92;

    private readonly SuperBoosterInLevelActiveStateController _activeStateController = new();
    private readonly SuperBoosterInLevelDeActiveStateController _deActiveStateController = new();
    private IGameStateManager _game = null!;
    private TutorialTargets _targets = null!;
    private SuperboosterService _superBooster = null!;

    public SuperBoosterInLevelController() : base("Super booster in level") => Content = [_deActiveStateController, _activeStateController];

    [Inject]
    public void Inject(IGameStateManager game, TutorialTargets targets, SuperboosterService superBooster) =>
        (_game, _targets, _superBooster) = (game, targets, superBooster);

    public void Initialize()
    {
        if (_game.GameState == GameState.DAILYQUEST || _superBooster.Handler is not { } handler)
            return;
        DeActivateAll();
        switch (handler.GetSuperBoosterCurrentStateName())
        {
            case SuperBoosterStateConsts.ActiveState:
                _activeStateController.Initialize(handler.GetPointsToActivate());
                break;
            case SuperBoosterStateConsts.FeatureNotActiveState:
                _deActiveStateController.InitializeFeatureNotActiveState();
                break;
            case SuperBoosterStateConsts.LockedState:
                _deActiveStateController.InitializeLockedState(handler.GetUnlockLevel());
                break;
            case SuperBoosterStateConsts.AccumulatingState:
                _deActiveStateController.InitializeAccumulatingState(_superBooster.GetAccumulationData());
                break;
        }

        StandBesideHolder().Forget();
    }

    public void DeActivateAll()
    {
        _activeStateController.Deinitialize();
        _deActiveStateController.Deinitialize();
    }

    // The level's camera finds its place in the first frame.
    private async Task StandBesideHolder()
    {
        await Wait.NextFrame();
        if (!IsDestroyed && _targets.Find("Holder") is { } holder)
            WorldPosition = new(FromSide - Display.Width / 2, holder.Top + AboveHolder, 0);
    }
}
