/*
 * Runs a loading circle while the pop-up is open, and reports to analytics and metrics what is
 * being waited for. Activate starts the circle and OnClosing stops it; the source to report comes
 * in with the screen arguments.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.Metrics;
using Oravine.Game.Interface.Widgets;

namespace Oravine.Game.Interface.Screens.Messages;

/// <param name="source">What takes so long.</param>
public sealed class FailedToLoadPopupScreenArguments(string source) : ScreenArguments
{
    public string Source { get; } = source;
}

/// <summary>Asks for patience while something loads. The caller that opened it closes it.</summary>
public sealed class FailedToLoadPopup(LoadingCircle loadingCircle) : PopUp
{
    public override string GetName() => "FailedToLoadPopup";

    public override void Activate(ScreenArguments? screenArguments)
    {
        base.Activate(screenArguments);
        loadingCircle.Activate();
        // Without arguments of this type the pop-up still shows its circle, but nothing is
        // reported.
        if (screenArguments is not FailedToLoadPopupScreenArguments { Source: var source })
            return;
        AppCycleAnalyticsService.Instance.SendAssetLoadingMsgDisplayed(source);
        GameMetricsTrackService.Instance.TrackAssetLoadingMsgDisplayed(source);
    }

    protected override void OnClosing() => loadingCircle.StopAnimation();

    [Template("Screens/FailedToLoadPopup")]
    private static SceneObject Build()
    {
        var circle = new LoadingCircle();
        // The longer overload is used because the shorter one would pass OnCloseButtonDown to the
        // panel, while here the player gets no close action.
        return MessageLayout.Build(
            new FailedToLoadPopup(circle), "FailedToLoadPopup", Text.Of("LOADING_TITLE"), onClose: null,
            new Picture("icons/loading") { Size = new(260), Content = [circle] }, MessageLayout.Message(Text.Of("LOADING_TEXT")));
    }
}
