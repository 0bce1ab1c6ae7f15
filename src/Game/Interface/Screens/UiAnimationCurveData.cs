using Oravine.Game.Base.Kits.GameItems;

namespace Oravine.Game.Interface.Screens;

/// <summary>How pop-ups come and go. Times are in seconds from the start of the entrance or exit.</summary>
public sealed record UiAnimationCurveData : GameItem
{
    private const string Table = "Animation/AnimationCurveData";

    public static UiAnimationCurveData Default => field ??= GetAnimationCurveData(0)!;

    /// <summary>The panel's alpha as it begins to come in.</summary>
    public required float PopupStartAlpha { get; init; }

    /// <summary>How much of its own darkness the background gets.</summary>
    public required float BackGroundAlpha { get; init; }

    public required float PanelFadeDuration { get; init; }

    /// <summary>How long the panel springs to its size; until then buttons don't react, so that a double tap does not press one.</summary>
    public required float PopUpPanelEnterDuration { get; init; }

    public required float PopUpPanelEnterScale { get; init; }

    public required Ease PopUpEntranceEase { get; init; }

    public required float BackGroundFadeInStartPosition { get; init; }

    public required float BackGroundFadeInDuration { get; init; }

    /// <summary>The panel's scale on its way out; it ends at 0.</summary>
    public required Curve PopUpExitCurve { get; init; }

    public required float PopUpExitCurveTime { get; init; }

    public required float AlphaDecayStartPosition { get; init; }

    public required float AlphaDecayDuration { get; init; }

    public required float BackGroundDecayTime { get; init; }

    /// <summary>When the booster bar leaves a lost level.</summary>
    public required float OtherBoostersDisapearTime { get; init; }

    /// <summary>From here on, the offer to play on: the board darkens, the reason comes in, then the buttons.</summary>
    public required float DarkeningEnterTime { get; init; }

    public required float DarkeningDuration { get; init; }

    public required float OutOfSpaceEnterTime { get; init; }

    public required float OutOfSpaceEnterDuration { get; init; }

    public required Ease OutOfSpaceEnterEase { get; init; }

    public required float GiveUpButtonAppearTime { get; init; }

    public required float GiveUpButtonMoveDuration { get; init; }

    /// <summary>When the buttons begin to answer, a moment after they stand: taps were meant for shooters just before.</summary>
    public required float ActivateInteractionTimeForPlayOnEnterance { get; init; }

    /// <summary>From when on the player may hold the board to see it.</summary>
    public required float TapToSeeEnterTime { get; init; }

    public static UiAnimationCurveData? GetAnimationCurveData(int id) => GameItemManager.GetGameItem<UiAnimationCurveData>(Table, id);
}
