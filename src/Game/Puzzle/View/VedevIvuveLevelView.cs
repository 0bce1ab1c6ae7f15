using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Pools;
using Oravine.Game.Base.Network;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Configuration;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.Rules.Queue;
using Oravine.Game.Puzzle.Rules.Treadmill;
using Oravine.Game.Puzzle.View.Blockers.InQueue;
using Oravine.Game.Puzzle.View.Board;
using Oravine.Game.Puzzle.View.Bullets;
using Oravine.Game.Puzzle.View.Holder;
using Oravine.Game.Puzzle.View.Queue;
using Oravine.Game.Puzzle.View.Toys;
using Oravine.Game.Puzzle.View.Treadmill;

namespace Oravine.Game.Puzzle.View;

/// <summary>Everything that is seen of one attempt at a level. It builds itself up when the level starts.</summary>
public sealed class VedevIvuveLevelView : Component
{
    private const float HopHeight = 1.1f;
    private const float HopSeconds = 0.6f;
    private const float CelebrationSeconds = 1f;
    private const float OutOfSight = 34;
    private const float StepBack = 2.4f;
    private const float LookSeconds = 0.5f;

    private readonly Subscriptions _subscriptions = new();
    private readonly HashSet<int> _collecting = [];
    private Container _container = null!;
    private LevelContext? _level;
    private Vector3 _eyeHome;
    private bool _isRunning;

    public required Camera LevelCamera { get; init; }
    public required VedevIvuveGridView GridView { get; init; }
    public required VedevIvuveTreadmillView TreadmillView { get; init; }
    public required VedevIvuveMachinesView MachinesView { get; init; }
    public required VedevIvuveMachineQueueView MachineQueueView { get; init; }
    public required VedevIvuveHolderView HolderView { get; init; }
    public required VedevIvuveExtraHolderView ExtraHolderView { get; init; }
    public required VedevIvuveBulletsView BulletsView { get; init; }
    public required ConnectionPipesView PipesView { get; init; }

    public required PropellerFlights Propeller { get; init; }
    public required Backdrop Backdrop { get; init; }

    public required Confetti Confetti { get; init; }

    /// <summary>The name of the background in use, for analytics.</summary>
    public string BackgroundCreative { get; set; } = "default";

    /// <summary>Whether the board is still on its way in.</summary>
    public bool IsArriving => Eye.Position != _eyeHome;

    /// <summary>How far the eye is from where it rests.</summary>
    public Vector3 EyeOffset => Eye.Position - _eyeHome;

    [Inject]
    public void Construct(Container container) => _container = container;

    /// <summary>Tells the groups on the board that the player may begin.</summary>
    public void NotifyBoardActivated()
    {
        foreach (var handler in GridView.GetBoardActivationHandlers())
            handler.OnBoardActivated();
    }

    /// <summary>Celebrates the empty board; the screen that follows waits for it.</summary>
    public Task PlayOutAnimation()
    {
        Confetti.Throw();
        return new Sequence()
            .Append(Eye.MoveTo(_eyeHome - new Vector3(0, HopHeight, 0), HopSeconds / 3).Ease(Ease.OutQuad))
            .Append(Eye.MoveTo(_eyeHome, HopSeconds * 2 / 3).Ease(Ease.OutBounce))
            .Interval(CelebrationSeconds - HopSeconds)
            .Of(Eye).Finished(DestroyToken);
    }

    /// <summary>Shows a level that was played unseen before, as it stands.</summary>
    public void ShowInPlay(VedevIvuveLevelLayout layout, VedevIvuveLevelState state) => Begin(layout, state, isInPlay: true);

    /// <summary>The very first board comes in from above, with all that belongs to it.</summary>
    public void PlayInAnimation() => ComeFrom(new(0, 0, -OutOfSight), 0.8f);

    // The claw reaches further back than the screen does.
    private void LookAtQueue() => Look(new(0, 0, _container.Resolve<VedevIvuveConfiguration>().ShooterPickerCameraOffset), Ease.OutQuad);

    private void LookAtBoard() => Look(Vector3.Zero, Ease.InQuad);

    private void Look(Vector3 aside, Ease ease)
    {
        Tweens.Kill(Eye);
        Eye.MoveTo(_eyeHome + aside, LookSeconds).Ease(ease);
    }

    // The toys stand still while a level comes and goes, so that none misses its place; it is the eye that moves.
    private void ComeFrom(Vector3 distance, float seconds)
    {
        Eye.Position = _eyeHome + distance;
        Eye.MoveTo(_eyeHome, seconds).Ease(Ease.OutBack);
    }

    private SceneObject Eye => LevelCamera.Owner;

    protected override void OnCreate()
    {
        _eyeHome = Eye.Position;
        // Not guarded: a level whose scenery can't be put up must not begin.
        SignalBus.Get<VedevIvuveLevelStartedSignal>().Subscribe(OnLevelStarted);
    }

    protected override void OnDestroy()
    {
        SignalBus.Get<VedevIvuveLevelStartedSignal>().Unsubscribe(OnLevelStarted);
        Unload();
    }

    private void OnLevelStarted(VedevIvuveLevelLayout layout, VedevIvuveLevelState state) => Begin(layout, state, isInPlay: false);

    private void Begin(VedevIvuveLevelLayout layout, VedevIvuveLevelState state, bool isInPlay)
    {
        SignalBus.Get<VedevIvuveLevelStartedSignal>().Unsubscribe(OnLevelStarted);
        _subscriptions
            .On(SignalBus.Get<VedevIvuveLevelUnloadSignal>(), Unload)
            .On(SignalBus.Get<VedevIvuveHolderLockReleasedSignal>(), OnHolderLockReleased)
            .On(SignalBus.Get<VedevIvuveCollectableCollectedSignal>(), OnCollectableCollected)
            .On(SignalBus.Get<VedevIvuveShooterPickerBoosterStartedSignal>(), LookAtQueue)
            .On(SignalBus.Get<VedevIvuveShooterPickerBoosterEndedSignal>(), LookAtBoard);
        _isRunning = true;

        var level = new LevelContext(state, layout, _container.Resolve<VedevIvuveConfiguration>(), _container.Resolve<TreadmillFiring>().Track,
            _container.Resolve<IObjectPool>(), _container.Resolve<IVedevIvuveAnimationsScheduler>(), _container.Resolve<MachineTaps>(), _container,
            FindTheme(state.LevelDifficulty), isInPlay);
        _level = level;
        ApplyTheme(level.Theme);
        level.Animations.BoardRoot = Owner;
        GridView.InitializeGrid(level);
        MachinesView.Initialize(level);
        TreadmillView.Initialize(level);
        MachineQueueView.Initialize(level);
        HolderView.Initialize(level);
        ExtraHolderView.Initialize(level);
        BulletsView.Initialize(level);
        PipesView.Initialize(level);
        Propeller.Initialize();
        if (isInPlay)
            ShowMeetings(state);

        if (Eye.Position == _eyeHome)
            ComeFrom(Vector3.Transform(new(0, 0, -StepBack), Eye.Rotation), 0.3f);
    }

    // Half of a pair that is on its way to the holder has no place of its own.
    private void ShowMeetings(VedevIvuveLevelState state)
    {
        var pairs = _container.Resolve<VedevIvuvePairedBlockerController>();
        foreach (var id in state.MachineHolder.Concat(state.ExtraHolder))
            if (pairs.TryGetMeeting(id, out var other) && MachinesView.GetView(other) is VedevIvuvePairShooterView half)
                half.StandBeside(MachinesView.GetMachine(id)!);
    }

    private GumbrookLevelTheme? FindTheme(LevelDifficulty difficulty)
        => _container.TryResolve<IConfigDefaultsService>()?.GetToggle("vi_in_level_backgrounds", false) == true
            ? _container.Resolve<VedevIvuveConfiguration>().LevelThemes.FirstOrDefault(theme => theme.Difficulty == difficulty)
            : null;

    private void ApplyTheme(GumbrookLevelTheme? theme)
    {
        if (theme == null)
            return;
        Backdrop.Sky = (theme.SkyTop, theme.SkyBottom);
        BackgroundCreative = theme.Background;
    }

    private void Unload()
    {
        if (!_isRunning)
            return;
        _isRunning = false;
        _subscriptions.Clear();
        _collecting.Clear();
        GridView.UnloadLevel();
        TreadmillView.Cleanup();
        MachineQueueView.Cleanup();
        HolderView.Cleanup();
        BulletsView.Cleanup();
        PipesView.Cleanup();
        Propeller.Cleanup();
        MachinesView.Cleanup();
        ExtraHolderView.Cleanup();
        _level?.LetGo();
    }

    // One collectable can free several slots, but it carries only what sat on the first.
    private void OnHolderLockReleased(VedevIvuveHolderLockReleasedPayload released)
    {
        var elements = HolderView.LockedElements!;
        Task Release() => elements.Release(released.LockEntityId);
        if (GridView.GetGridGroupView(released.GroupId) is ICarriesHolderElement carrier && _collecting.Add(released.GroupId))
            carrier.PrepareCarry(elements.Get(released.LockEntityId), Release);
        else
            Release().Forget();
    }

    // The slots that it frees have been told by now.
    private void OnCollectableCollected(VedevIvuveCollectableCollectedPayload collected)
        => (GridView.GetGridGroupView(collected.GroupId) as ICollectableView)?.PlayCollectAnimation().Forget();
}
