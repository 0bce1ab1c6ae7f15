/*
 * Shows one error pop-up for many causes, with text, backdrop and reporting chosen by the type in
 * its arguments. Activate stores that type, and Close reads it again to decide what is sent when
 * the player leaves. A failed album pack is reported through its own pair of signals, the other
 * types through analytics.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.Interface.Screens.Messages;

/// <summary>What went wrong.</summary>
public enum SomethingWentWrongPopUpType
{
    DailyPuzzle = 0,
    CCPA = 1,
    InviteFriends = 2,
    PlayButton = 3,
    PreBoosterPlayButton = 4,
    SeasonalAlbumPackFailed = 5,
    ExpeditionError = 6,
    SaveFailed = 7,
}

public sealed class GenericErrorPopUpArguments(Action? onCompleteAction, SomethingWentWrongPopUpType type) : ScreenArguments(onCompleteAction)
{
    public SomethingWentWrongPopUpType Type { get; } = type;

    /// <summary>Takes the place of the message that goes with the type.</summary>
    public Text? Message { get; init; }
}

/// <summary>Says that something went wrong, above all that could be open.</summary>
public sealed class GeneralErrorPopUp : PopUp
{
    // The daily puzzle has nothing to show behind its error.
    private static readonly Color DailyPuzzleBackdrop = Color.Black.WithAlpha(0.95f);

    private readonly Label _message = MessageLayout.Message(Text.Of("GENERAL_ERROR_TEXT"));
    /// <summary>
    /// Null when the pop-up was opened without GenericErrorPopUpArguments; it then shows the
    /// general text and reports neither opening nor closing.
    /// </summary>
    private SomethingWentWrongPopUpType? _type;

    public override string GetName() => "GeneralErrorPopUp";

    public override void Activate(ScreenArguments? screenArguments)
    {
        _type = (screenArguments as GenericErrorPopUpArguments)?.Type;
        base.Activate(screenArguments);
        Canvas.Layer = SortingLayers.WeakConnection;
        // A message in the arguments wins over the type. With SaveFailed and no message, for
        // example, the key is "SAVE_FAILED_TEXT".
        _message.Text = (screenArguments as GenericErrorPopUpArguments)?.Message ?? Text.Of(_type switch
        {
            SomethingWentWrongPopUpType.SaveFailed => "SAVE_FAILED_TEXT",
            SomethingWentWrongPopUpType.SeasonalAlbumPackFailed => "PACK_FAILED_TEXT",
            _ => "GENERAL_ERROR_TEXT",
        });
        // The colour is set in both cases, so that the dark backdrop of a daily puzzle error can't
        // stay for a later error of another type.
        if (BackGroundImage is Dim backdrop)
            backdrop.Color = _type == SomethingWentWrongPopUpType.DailyPuzzle ? DailyPuzzleBackdrop : Palette.Dim;
        // The arguments can't be null here, since the type was read from them. A missing
        // ExtraParams is created and stored in the arguments, not just passed to the signal.
        if (_type == SomethingWentWrongPopUpType.SeasonalAlbumPackFailed)
            SignalBus.Get<RewardClaimFailedPopupViewSignal>().Invoke(screenArguments!.ExtraParams ??= []);
        else if (_type != null)
            Report("error_popup_view", Reason);
    }

    /// <summary>
    /// "x" tells this way out from the OK button, which passes "ok"; only the signal for a failed
    /// album pack carries the difference.
    /// </summary>
    public override void OnCloseButtonDown() => Close("x");

    [Template("Screens/GeneralErrorPopUp")]
    private static SceneObject Build()
    {
        var popUp = new GeneralErrorPopUp();
        return MessageLayout.Build(
            popUp, Text.Of("GENERAL_ERROR_TITLE"), MessageLayout.Icon("icons/exclamation"), popUp._message,
            new BigButton(Text.Of("OK"), () => popUp.Close("ok")));
    }

    /// <summary>
    /// Types without a case are reported by their member name, such as "InviteFriends", so renaming
    /// a member of the enum changes what analytics receives.
    /// </summary>
    private string Reason => _type switch
    {
        SomethingWentWrongPopUpType.DailyPuzzle => "failed_fetching_data",
        SomethingWentWrongPopUpType.CCPA => "consent_not_initialized",
        _ => $"{_type}",
    };

    private void Close(string button)
    {
        if (_type == SomethingWentWrongPopUpType.SeasonalAlbumPackFailed)
        {
            var values = LastScreenArguments!.ExtraParams ??= [];
            values["clicked_button"] = button;
            SignalBus.Get<RewardClaimFailedPopupClosedSignal>().Invoke(values);
        }
        else if (_type is SomethingWentWrongPopUpType.CCPA or SomethingWentWrongPopUpType.DailyPuzzle)
        {
            Report("error_popup_closed", Reason);
        }

        // The base method is called because the override in this class leads back to Close, which
        // would then call itself without end.
        base.OnCloseButtonDown();
    }

    private void Report(string eventName, string reason) => AppCycleAnalyticsService.Instance.SendSomethingWentWrongAnalytics(
        eventName, reason, _type == SomethingWentWrongPopUpType.DailyPuzzle ? GameState.DAILYQUEST : GameState.NOTINITIALIZED);
}
