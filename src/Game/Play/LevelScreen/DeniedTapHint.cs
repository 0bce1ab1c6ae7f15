using Oravine.Game.Base.Common;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.View.Tutorials;

namespace Oravine.Game.Play.LevelScreen;

/// <summary>Says why a shooter did not go: above the finger, or beside the counter of skateboards when none is free.</summary>
public sealed class DeniedTapHint : Plate
{
    private const float Width = 540;
    private const float WidthBesideCounter = 430;
    private const float AboveFinger = 190;
    private const float SecondsSeen = 1.3f;

    private readonly Label _label = new() { Inset = new(28, 28, 0, 2), Style = Lettering.Heavy(42) };
    private TutorialTargets _targets = null!;

    public DeniedTapHint() : base(Moulds.Pill, "Hint")
    {
        (Size, Alpha) = (new(Width, 84), 0);
        Add(_label);
    }

    /// <summary>The level whose shooters are tapped.</summary>
    public VedevIvuveLevelState? Level { get; set; }

    [Inject]
    public void Inject(TutorialTargets targets) => _targets = targets;

    protected override void OnActiveChanged()
    {
        base.OnActiveChanged();
        if (IsActive)
        {
            SignalBus.Get<VedevIvuveMachineClickDeniedSignal>().Subscribe(OnClickDenied);
            SignalBus.Get<VedevIvuveMachineBeforePlaceOnTreadmillSignal>().Subscribe(OnShooterWent);
        }
        else
        {
            Unsubscribe();
        }
    }

    protected override void OnDestroyed()
    {
        Unsubscribe();
        base.OnDestroyed();
    }

    private void Unsubscribe()
    {
        SignalBus.Get<VedevIvuveMachineClickDeniedSignal>().Unsubscribe(OnClickDenied);
        SignalBus.Get<VedevIvuveMachineBeforePlaceOnTreadmillSignal>().Unsubscribe(OnShooterWent);
    }

    private Text? Explain(int machineId, MachineClickDeniedReason reason) => reason switch
    {
        // Of shooters that only go together, the tapped one may stand in front already.
        MachineClickDeniedReason.NotAtHead when IsInFront(machineId) => Text.Of("TAP_DENIED_FRIEND_BEHIND", "Its friend isn't in front yet"),
        MachineClickDeniedReason.NotAtHead => Text.Of("TAP_DENIED_NOT_FIRST", "The first in line goes first"),
        MachineClickDeniedReason.TreadmillFull => Text.Of("TAP_DENIED_TREADMILL_FULL", "No free skateboard"),
        _ when reason == MachineClickDeniedReason.Locked || IsLocked(machineId) => Text.Of("TAP_DENIED_LOCKED", "Still locked"),
        _ => (Text?)null,
    };

    private bool IsInFront(int machineId) => Level?.MachineQueue.Any(column => column is [var first, ..] && first == machineId) == true;

    private bool IsLocked(int machineId) => Level?.World.GetEntity(machineId)?.HasComponent<LockedComponent>() == true;

    private void OnClickDenied(int machineId, MachineClickDeniedReason reason)
    {
        if (Explain(machineId, reason) is not { } text)
            return;
        _label.Text = text;

        var counter = reason == MachineClickDeniedReason.TreadmillFull ? _targets.Find("Trays") : null;
        Size = Size with { X = counter == null ? Width : WidthBesideCounter };
        var place = counter is { } trays
            ? new Vector2(trays.Left - Size.X / 2 - 20, trays.Center.Y)
            : Pointer.Position - Display.Size / 2 + new Vector2(0, AboveFinger);
        var room = (Display.Size.X - Size.X) / 2 - 30;
        Offset = place with { X = Math.Clamp(place.X, -room, room) };
        Tweens.Kill(this);
        this.PopIn();
        this.FadeTo(0, 0.3f).Delay(SecondsSeen);
    }

    /// <summary>It is out of date as soon as the game goes on.</summary>
    private void OnShooterWent(VedevIvuveMachineClickedSignal.Source source, int machineId)
    {
        if (Alpha == 0)
            return;
        Tweens.Kill(this);
        this.FadeTo(0, 0.15f);
    }
}
