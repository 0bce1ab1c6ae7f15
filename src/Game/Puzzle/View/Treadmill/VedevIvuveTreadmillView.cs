using Oravine.Game.Base.Common;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.Rules;
using Oravine.Game.Puzzle.Rules.Treadmill;
using Oravine.Game.Puzzle.View.Blockers;
using Oravine.Game.Puzzle.View.Queue;
using Source = Oravine.Game.Puzzle.Model.Signals.VedevIvuveMachineClickedSignal.Source;

namespace Oravine.Game.Puzzle.View.Treadmill;

/// <summary>
/// Shows how shooters get onto the treadmill and ride on it. The rules tell when one jumps, descends and lands, and
/// how far each has come.
/// </summary>
public sealed class VedevIvuveTreadmillView(
    VedevIvuveMachinesView machines,
    VedevIvuveTreadmillTraysView trays,
    VedevIvuveTreadmillDirectionIndicationView arrows,
    TextRenderer counter) : Component, IUpdate
{
    // Where the rack of free boards ends, seen from the belt's right corner. Shooters come and go at the left one.
    private static readonly Vector3 RackEnd = new(-1.4f, 0, -0.4f);

    private const float WarningSeconds = 0.5f;

    private readonly Subscriptions _subscriptions = new();
    private readonly List<int> _jumping = [];
    private readonly List<(int Id, VedevIvuveMachineView View)> _riding = [];
    private LevelContext? _level;
    private TreadmillController _controller = null!;
    private IConnectedShooters _connected = null!;
    private BoardLoop _loop = null!;
    private PlacementSounds _sounds = null!;
    private SceneObject? _belt;
    private int _revealedExtraSkateboards;

    // Of those that are still to be revealed.
    private int _countedEarly;

    /// <summary>Where the first free board lies.</summary>
    public Vector3 FreeTraysPosition => trays.Owner.WorldPosition;

    /// <summary>How far the row of free boards reaches from there. An extra board makes it longer.</summary>
    public float FreeTraysLength => trays.RowLength;

    [Inject]
    public void Construct(TreadmillController controller, BoardLoop loop, IConnectedShooters connected)
        => (_controller, _loop, _connected) = (controller, loop, connected);

    public void Initialize(LevelContext level)
    {
        _level = level;
        (_revealedExtraSkateboards, _countedEarly) = (level.IsInPlay ? level.State.MaxTreadmillMachines - level.Configuration.TreadmillTrayCountBase : 0, 0);
        _sounds = new(level.Configuration);
        _belt = TreadmillBelt.Build(level.State.GridWidth, level.State.GridHeight, level.Track.CellSize);
        Owner.Add(_belt);
        arrows.Initialize(level);
        trays.Initialize(level);
        var corner = TreadmillBelt.CornerOf(level.State.GridWidth, level.State.GridHeight, level.Track.CellSize);
        trays.Owner.Position = corner with { X = -corner.X } + RackEnd - new Vector3(trays.RowLength, 0, 0);
        counter.Owner.Position = trays.Owner.Position + VedevIvuveTreadmillTraysView.CounterPlace;
        foreach (var id in level.State.TreadmillMachines)
            ShowOnTreadmill(id);

        _subscriptions
            .On(SignalBus.Get<VedevIvuveClawLiftsSignal>(), OnClawLifts)
            .On(SignalBus.Get<VedevIvuveMachinePlacedOnTreadmillSignal>(), OnMachinePlaced)
            .On(SignalBus.Get<VedevIvuveMachineDescendsSignal>(), OnMachineDescends)
            .On(SignalBus.Get<VedevIvuveMachineLandedSignal>(), OnMachineLanded)
            .On(SignalBus.Get<VedevIvuveMachineReturnedToHolderSignal>(), OnMachineLeft)
            .On(SignalBus.Get<VedevIvuveDestroyMachineSignal>(), OnMachineDestroyed)
            .On(SignalBus.Get<VedevIvuvePairTravelsSignal>(), OnPairTravels)
            .On(SignalBus.Get<VedevIvuveMachineClickDeniedSignal>(), OnClickDenied)
            .On(SignalBus.Get<VedevIvuvePlayOnActivatedSignal>(), OnPlayOnActivated);
        level.State.TreadmillMachineCount.OnValueChanged += OnCountChanged;
        RefreshTreadmillCounter();
    }

    public void Cleanup()
    {
        _subscriptions.Clear();
        _level!.State.TreadmillMachineCount.OnValueChanged -= OnCountChanged;
        _jumping.Clear();
        _riding.Clear();
        arrows.Cleanup();
        trays.Cleanup();
        _belt?.Destroy();
        _level = null;
    }

    /// <summary>Counts boards that a booster added to the treadmill. They lie there from the start.</summary>
    public void RevealExtraSkateboards(int count)
    {
        var early = Math.Min(_countedEarly, count);
        (_countedEarly, _revealedExtraSkateboards) = (_countedEarly - early, _revealedExtraSkateboards + count - early);
        RefreshTreadmillCounter();
    }

    /// <summary>Draws the eye to the free boards before one is added.</summary>
    public Task PlayExtraSkateboardAnimation() => trays.Owner.PunchScale(new(0.3f), 0.5f, swings: 4).Finished(DestroyToken);

    public void RefreshTreadmillCounter()
    {
        // A skateboard that is ridden before its turn counts at once.
        var early = Math.Max(0, _level!.State.TreadmillMachineCount.Value - _level.Configuration.TreadmillTrayCountBase - _revealedExtraSkateboards);
        (_countedEarly, _revealedExtraSkateboards) = (_countedEarly + early, _revealedExtraSkateboards + early);
        var total = _level.Configuration.TreadmillTrayCountBase + _revealedExtraSkateboards;
        counter.Text = $"{total - _level.State.TreadmillMachineCount.Value}/{total}";
    }

    public void Update()
    {
        foreach (var (id, view) in _riding)
        {
            if (!view.IsAloft)
                Ride(id, view);
        }
    }

    /// <summary>Shows a shooter that is out already: it rides, or is above the start and will land.</summary>
    private void ShowOnTreadmill(int machineId)
    {
        if (machines.GetMachine(machineId) is not { } machine)
            return;
        trays.GiveTray(machineId, machine);
        machine.StandOnTreadmill(WaitingPlace);
        Ride(machineId, machine);
        if (machine.Entity!.TryGetComponent<TreadmillProgressComponent>(out var progress) && progress.IsViewReady)
        {
            _riding.Add((machineId, machine));
        }
        else
        {
            machine.SetPosition(WaitingPlace);
            _jumping.Add(machineId);
        }
    }

    private void OnClawLifts(int machineId)
    {
        Breaking.Sound("shuffleSound");
        machines.GetMachine(machineId)?.PlayBoosterEffect("ClawEffectView").Forget();
    }

    private void OnMachinePlaced(Source source, int machineId)
    {
        // Half of a pair that goes straight to its other half takes no place here.
        if (!_level!.State.TreadmillMachines.Contains(machineId) || machines.GetMachine(machineId) is not { } machine)
            return;
        GreetPlaced(machineId, machine);
        var start = _level.Track.Path.EvaluateProgress(0);
        var waitingPlace = WaitingPlace;
        _jumping.Add(machineId);
        trays.TakeFirstTray(machineId, waitingPlace - new Vector3(0, ShooterTemplates.TrayHeight, 0), start);
        machine.SetTrayParams(start.TrayPositionOffset, start.TrayRotation, start.TrayLocalScale);
        machine.JumpToTreadmill(waitingPlace, start.ShooterRotation);
        if (source == Source.ShooterPicker)
            machine.HideBoosterEffect().Forget();
    }

    // Shooters that come together wait side by side for their turn to land.
    private Vector3 WaitingPlace => _level!.Track.Path.EvaluatePosition(0) + new Vector3(0, ShooterTemplates.TrayHeight, 0)
        + _level.Timing.QueueIntermediatePositionOffset * _jumping.Count;

    // Glued shooters glow as they set off one after the other, and are heard once.
    private void GreetPlaced(int machineId, VedevIvuveMachineView machine)
    {
        var group = _connected.GetConnectedMachines(machineId);
        if (group.Count > 1)
            machine.HighlightMachine();
        if (!group.Exists(id => id != machineId && _level!.State.TreadmillMachines.Contains(id)))
            _sounds.Play();
    }

    private void OnMachineDescends(int machineId, float seconds)
    {
        if (machines.GetMachine(machineId) is not { } machine)
            return;
        trays.AttachTray(machineId, machine);
        machine.Descend(_level!.Track.Path.EvaluatePosition(0) + new Vector3(0, ShooterTemplates.TrayHeight, 0), seconds);
    }

    private void OnMachineLanded(int machineId)
    {
        _jumping.Remove(machineId);
        if (machines.GetMachine(machineId) is not { } machine)
            return;
        trays.AttachTray(machineId, machine);
        machine.Land();
        _riding.Add((machineId, machine));
        Ride(machineId, machine);
    }

    private void Ride(int machineId, VedevIvuveMachineView machine)
    {
        var pose = _level!.Track.Path.EvaluateProgress(_controller.GetSeenProgress(machineId, _loop.Remainder));
        machine.SetPosition(pose.Position + new Vector3(0, ShooterTemplates.TrayHeight, 0));
        machine.SetRotation(pose.ShooterRotation, rotateRoot: false);
        machine.SetTrayParams(pose.TrayPositionOffset, pose.TrayRotation, pose.TrayLocalScale);
    }

    private void OnMachineDestroyed(VedevIvuveDestroyMachineSignalPayload destroyed) => OnMachineLeft(destroyed.EntityId);

    // The one that waits here stands still, without its board.
    private void OnPairTravels(int moverId, int partnerId, float seconds)
    {
        OnMachineLeft(moverId);
        OnMachineLeft(partnerId);
    }

    private void OnMachineLeft(int machineId)
    {
        _jumping.Remove(machineId);
        _riding.RemoveAll(rider => rider.Id == machineId);
        trays.ReturnTray(machineId);
    }

    // The rules take everybody off the treadmill; the rows of the holder then fetch their shooters.
    private void OnPlayOnActivated()
    {
        _jumping.Clear();
        _riding.Clear();
        trays.ResetAllToHolder();
    }

    private void OnClickDenied(int machineId, MachineClickDeniedReason reason)
    {
        if (reason != MachineClickDeniedReason.TreadmillFull)
            return;
        Tweens.Kill(counter.Owner, complete: true);
        counter.Owner.PunchScale(counter.Owner.Scale * 0.35f, WarningSeconds, swings: 6);
        Tween.To(0f, 1f, WarningSeconds, t => counter.Color = Color.Lerp(Palette.Red, Color.White, t)).Ease(Ease.InQuad).Of(counter.Owner);
    }

    private void OnCountChanged(int count) => RefreshTreadmillCounter();
}
