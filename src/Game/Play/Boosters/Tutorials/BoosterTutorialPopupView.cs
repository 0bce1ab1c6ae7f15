/*
 * Shows a booster's tutorial by raising the canvas of the real button above the dimmed level, with
 * a hand and a speech bubble beside it. Build assembles the parts, Initialize must then supply the
 * button's canvas, and LateUpdate keeps light, hand and bubble on the button. The canvas is
 * borrowed: closing or destroying the popup returns it to the screen layer.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Interface.Tutorials.Canvases;
using Oravine.Game.Interface.Tutorials.Hands;

namespace Oravine.Game.Play.Boosters.Tutorials;

/// <summary>What a booster's tutorial says when the configuration names no text that is known.</summary>
public sealed record BoosterTypeToDefaultLocalizationValue(BoosterType BoosterType, string LocalizationValue);

/// <summary>Dims the level, lifts a booster's button and points at it.</summary>
public sealed class BoosterTutorialPopupView : PopupViewBase, ILateUpdate
{
    public const string Template = "Tutorials/Booster";

    /// <summary>
    /// Shared by the lifted button and the hand, which is drawn one higher, at 1000, so that it
    /// stays above the button.
    /// </summary>
    private const int LiftedOrder = 999;

    private static readonly BoosterTypeToDefaultLocalizationValue[] DefaultLocalizationValues =
    [
        new(BoosterType.Merger, "Tap the magnet to merge shooters in the holder!"),
        new(BoosterType.Claw, "Tap the claw to send any shooter!"),
        new(BoosterType.Propeller, "Tap the propeller to let a shooter fly!"),
    ];

    private readonly Spotlight _light = new() { Darkness = Palette.Dim.A, Place = null };
    private readonly TutorialHand _finger = new() { Active = true };
    private readonly TutorialBubble _bubble = new(default);
    private Canvas? _boosterCanvas;

    /// <summary>
    /// The hand is mirrored for a button right of the centre: X = 2 gives a horizontal scale of -1,
    /// X = 0 or less gives 1. A booster missing from the table, such as AddSlot, gets the general
    /// text.
    /// </summary>
    public void Initialize(Canvas boosterCanvas, Vector3 boosterPosition, string? localizationKey, BoosterType boosterType)
    {
        (_finger.WorldPosition, _finger.Scale) = (boosterPosition, new(boosterPosition.X > 0 ? -1 : 1, 1, 1));
        var defaultText = Array.Find(DefaultLocalizationValues, text => text.BoosterType == boosterType)?.LocalizationValue ?? "Activate the booster!";
        _bubble.Words.SetLocalization(localizationKey ?? "", defaultText);
        new CanvasSettings(SortingLayers.Tutorial, OverrideSorting: true, LiftedOrder).ApplyTo(_boosterCanvas = boosterCanvas);
    }

    public override Task CloseAsync()
    {
        PutButtonBack();
        return base.CloseAsync();
    }

    public void LateUpdate()
    {
        // Nothing to follow before Initialize or once the button has been put back, so the light
        // and hand stay where they were during the fade.
        if (_boosterCanvas?.Owner is not Element button)
            return;
        _finger.WorldPosition = button.WorldPosition;
        _bubble.StandBy(_light.Place = button.WorldRect.Grow(20), leavesRoomForHand: true);
    }

    protected override Task PopIn() => _bubble.PopIn().Finished();

    protected override Task PopOut() => ((Element)Owner).FadeTo(0, 0.15f).Unscaled().Finished();

    protected override void OnDestroy() => PutButtonBack();

    [Template(Template)]
    private static SceneObject Build()
    {
        var view = new BoosterTutorialPopupView();
        view._finger.Add(new Canvas { OverrideSorting = true, Layer = SortingLayers.Tutorial, Order = LiftedOrder + 1 });
        return new Slot("Booster tutorial")
        {
            Inset = default, Content = [new Canvas { OverrideSorting = true, Layer = SortingLayers.Tutorial }, view._light, view._bubble, view._finger, view],
        };
    }

    /// <summary>
    /// Reached from both CloseAsync and OnDestroy. Clearing the field makes the second call
    /// harmless, and a popup destroyed without closing still gives the canvas back.
    /// </summary>
    private void PutButtonBack()
    {
        if (_boosterCanvas != null)
            new CanvasSettings(SortingLayers.Screens, OverrideSorting: false, 0).ApplyTo(_boosterCanvas);
        _boosterCanvas = null;
    }
}
