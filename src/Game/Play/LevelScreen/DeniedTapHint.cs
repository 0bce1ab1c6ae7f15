using Oravine.Game.Base.Common;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.View.Tutorials;

namespace Oravine.Game.Play.LevelScreen;

/// <summary>Says why a shooter did not go, beside the counter of skateboards: there it covers nothing that the player chooses from.</summary>
public sealed class DeniedTapHint : Plate
{
    private const float BesideCounter = 12;
    private const float BelowBelt = 5;
    private const float SecondsSeen = 1.3f;

    private readonly Label _label = new() { Inset = new(24, 24, 4, 6), Style = Lettering.Heavy(42) with { Wrap = true } };
    private readonly Subscriptions _subscriptions = new();
    private TutorialTargets _targets = null!;
    private MachineClickDeniedReason _reason;

    public DeniedTapHint() : base(Moulds.Pill, "Hint")
    {
        (Size, Alpha) = (new(372, 104), 0);
        Add(_label);
    }

    /// <summary>The level whose shooters are tapped.</summary>
    public VedevIvuveLevelState? Level
    {
        get;
        set
        {
            field?.TreadmillMachineCount.OnValueChanged -= OnRidersChanged;
            field = value;
            field?.TreadmillMachineCount.OnValueChanged += OnRidersChanged;
        }
    }

    [Inject]
    public void Inject(TutorialTargets targets) => _targets = targets;

    protected override void OnActiveChanged()
    {
        base.OnActiveChanged();
        _subscriptions.Clear();
        if (IsActive)
            _subscriptions.On(SignalBus.Get<VedevIvuveMachineClickDeniedSignal>(), OnClickDenied).On<VedevIvuveMachineBeforePlaceOnTreadmillSignal>(Leave);
    }

    protected override void OnDestroyed()
    {
        _subscriptions.Clear();
        base.OnDestroyed();
    }

    private Text? Explain(int machineId, MachineClickDeniedReason reason) => reason switch
    {
        // Of shooters that only go together, the tapped one may stand in front already.
        MachineClickDeniedReason.NotAtHead when IsInFront(machineId) => Text.Of("TAP_DENIED_FRIEND_BEHIND", "Its friend isn't in front yet"),
        MachineClickDeniedReason.NotAtHead => Text.Of("TAP_DENIED_NOT_FIRST", "The first in line goes first"),
        // Friends need one for each of them.
        MachineClickDeniedReason.TreadmillFull when Level?.TreadmillMachineCount.Value < Level?.MaxTreadmillMachines =>
            Text.Of("TAP_DENIED_TOO_FEW_FREE", "Too few free skateboards"),
        MachineClickDeniedReason.TreadmillFull => Text.Of("TAP_DENIED_TREADMILL_FULL", "No free skateboard"),
        _ when reason == MachineClickDeniedReason.Locked || IsLocked(machineId) => Text.Of("TAP_DENIED_LOCKED", "Still locked"),
        _ => (Text?)null,
    };

    private bool IsInFront(int machineId) => Level?.MachineQueue.Any(column => column is [var first, ..] && first == machineId) == true;

    private bool IsLocked(int machineId) => Level?.World.GetEntity(machineId)?.HasComponent<LockedComponent>() == true;

    private void OnClickDenied(int machineId, MachineClickDeniedReason reason)
    {
        if (Explain(machineId, reason) is not { } text || _targets.Find("Trays") is not { } counter)
            return;
        (_label.Text, _reason) = (text, reason);
        Offset = new(counter.Left - BesideCounter - Size.X / 2, counter.Center.Y - BelowBelt);
        Tweens.Kill(this);
        this.PopIn();
        this.FadeTo(0, 0.3f).Delay(SecondsSeen);
    }

    private void OnRidersChanged(int riders)
    {
        if (_reason == MachineClickDeniedReason.TreadmillFull)
            Leave();
    }

    /// <summary>It is out of date as soon as the game goes on.</summary>
    private void Leave()
    {
        if (Alpha == 0)
            return;
        Tweens.Kill(this);
        this.FadeTo(0, 0.15f);
    }
}
