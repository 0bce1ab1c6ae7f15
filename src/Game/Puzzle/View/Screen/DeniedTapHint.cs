/*
 * Turns signals about refused taps into a short text on a plate near the pointer. It listens only
 * while active: a refusal picks the text, places the plate, pops it in and queues its fade, while
 * a shooter that sets off cuts the showing short. Both handlers drive the same tweens, so each
 * kills the running ones first.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Signals;

namespace Oravine.Game.Puzzle.View.Screen;

/// <summary>Says above the finger why a shooter did not go.</summary>
public sealed class DeniedTapHint : Plate
{
    private const float Width = 560;
    private const float AboveFinger = 190;
    private const float SecondsSeen = 1.3f;

    private static readonly Mould Bubble = new(Palette.Plum) { LipColor = Palette.Deep, Radius = 48, Lip = 8, Drop = 10 };

    private readonly Label _label = new() { Inset = new(36, 36, 0, 8), Style = Lettering.OneLine(42) };

    public DeniedTapHint() : base(Bubble, "Hint")
    {
        (Size, Alpha) = (new(Width, 104), 0);
        Add(_label);
    }

    /// <summary>The level whose shooters are tapped.</summary>
    public VedevIvuveLevelState? Level { get; set; }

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

    // Without a type of its own, the last null would become an empty text.
    private Text? Explain(int machineId, MachineClickDeniedReason reason) => reason switch
    {
        MachineClickDeniedReason.NotAtHead => Text.Of("TAP_DENIED_NOT_FIRST", "The first in line goes first"),
        MachineClickDeniedReason.TreadmillFull => Text.Of("TAP_DENIED_TREADMILL_FULL", "No free skateboard"),
        _ when reason == MachineClickDeniedReason.Locked || IsLocked(machineId) => Text.Of("TAP_DENIED_LOCKED", "Still locked"),
        _ => (Text?)null,
    };

    /// <summary>
    /// Without a level, or for an id that has no entity, the comparison with true yields false.
    /// </summary>
    private bool IsLocked(int machineId) => Level?.World.GetEntity(machineId)?.HasComponent<LockedComponent>() == true;

    /// <summary>
    /// The reasons for place in line and full treadmill win over a lock; a reason without a text
    /// leaves the plate untouched.
    /// </summary>
    private void OnClickDenied(int machineId, MachineClickDeniedReason reason)
    {
        if (Explain(machineId, reason) is not { } text)
            return;
        _label.Text = text;

        var finger = Pointer.Position - Display.Size / 2;
        // Keeps the plate 30 inside the display's sides: at a width of 1080 room is 230, so a
        // pointer at 1000, which is 460 from the middle, is clamped to 230. Clamping needs room of
        // at least 0, hence a width of 620 or more.
        var room = (Display.Size.X - Width) / 2 - 30;
        Offset = new Vector2(Math.Clamp(finger.X, -room, room), finger.Y + AboveFinger);
        // The delayed fade of an earlier refusal would otherwise hide the new text too soon.
        Tweens.Kill(this);
        this.PopIn();
        this.FadeTo(0, 0.3f).Delay(SecondsSeen);
    }

    /// <summary>It lies over the holder, which the player wants to see again as soon as the game goes on.</summary>
    private void OnShooterWent(VedevIvuveMachineClickedSignal.Source source, int machineId)
    {
        // Fully transparent means that there is nothing to hide.
        if (Alpha == 0)
            return;
        Tweens.Kill(this);
        this.FadeTo(0, 0.15f);
    }
}
