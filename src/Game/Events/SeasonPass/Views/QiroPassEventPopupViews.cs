using Oravine.Game.Base.Common;
using Oravine.Game.Events.SeasonPass.Popups;
using Oravine.Game.Events.SeasonPass.ViewData;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Interface.Widgets;

namespace Oravine.Game.Events.SeasonPass.Views;

/// <summary>Tells that a pass has begun or ended.</summary>
public abstract class QiroPassEventPopupView : PopupViewBase, IQiroPassEventPopupView, IPopupDataInitializable<QiroPassEventPopupViewData>
{
    private readonly Pill _time = Pill.Timer();
    private readonly TimerView _timerView;

    protected QiroPassEventPopupView() => _timerView = TimerViewWithEnd.On(_time);

    public abstract QiroPassAnalyticsType OpenEventAnalyticsType { get; }

    protected abstract QiroPassAnalyticsType ClickEventAnalyticsType { get; }

    protected abstract QiroPassAnalyticsType CloseEventAnalyticsType { get; }

    protected QiroPassEventPopupViewData Data { get; private set; } = null!;

    public virtual void Initialize(QiroPassEventPopupViewData data)
    {
        Data = data;
        _timerView.BindTimer(data.TimeLeft);
    }

    protected static SceneObject Build(QiroPassEventPopupView view, string name, string title, Label words, string button, bool hasTimer)
    {
        view._time.Active = hasTimer;
        var go = new BigButton(Text.Of(button), () => view.Leave("continue", view.OnContinueButtonPressed)) { Name = "Continue" };
        return MessageLayout.BuildWithScenery(view, name, Text.Of(title), () => view.Leave("x", view.OnCloseButtonPressed), "headers/pass", [view._time, words, go]);
    }

    protected abstract void OnContinueButtonPressed();

    protected abstract void OnCloseButtonPressed();

    protected override void OnDestroy() => _timerView.UnBindTimer();

    private void Leave(string clickSource, Action act)
    {
        foreach (var type in (QiroPassAnalyticsType[])[ClickEventAnalyticsType, CloseEventAnalyticsType])
            SignalBus.Get<QiroPassAnalyticsSignal>().Invoke(new(Data.Id, type, Data.Source, PageName: "", clickSource));
        act();
        Close();
    }
}

/// <summary>Announces a new pass, and leads on to its path.</summary>
public sealed class QiroPassStartPopupView : QiroPassEventPopupView
{
    public override QiroPassAnalyticsType OpenEventAnalyticsType => QiroPassAnalyticsType.StartPopupOpened;

    protected override QiroPassAnalyticsType ClickEventAnalyticsType => QiroPassAnalyticsType.StartPopupClicked;

    protected override QiroPassAnalyticsType CloseEventAnalyticsType => QiroPassAnalyticsType.StartPopupClosed;

    protected override void OnContinueButtonPressed() => SignalBus.Get<QiroPassShowMainPopupSignal>().Invoke(Data.Id, QiroPassLiveOpConst.EventStarted);

    protected override void OnCloseButtonPressed() => OnContinueButtonPressed();

    [Template(PassLayout.Folder + "Start")]
    private static SceneObject Build() => Build(
        new QiroPassStartPopupView(), "Pass start", "PASS_TITLE", PassLayout.Words("PASS_START_TEXT", 54), "PASS_START_BUTTON", hasTimer: true);
}

/// <summary>Tells that a pass is over. What is still owed follows.</summary>
public sealed class QiroPassEndPopupView : QiroPassEventPopupView
{
    private readonly Label _words = PassLayout.Words("PASS_END_TEXT", 54);

    public override QiroPassAnalyticsType OpenEventAnalyticsType => QiroPassAnalyticsType.EndPopupOpened;

    protected override QiroPassAnalyticsType ClickEventAnalyticsType => QiroPassAnalyticsType.EndPopupClicked;

    protected override QiroPassAnalyticsType CloseEventAnalyticsType => QiroPassAnalyticsType.EndPopupClosed;

    public override void Initialize(QiroPassEventPopupViewData data)
    {
        base.Initialize(data);

        // A buyer who has completed it keeps the perks for as long as it would have run.
        if (data.TimeLeft.Value > TimeSpan.Zero)
            (GetBelow<Headline>(inactive: true)!.Label.Text, _words.Text) = (Text.Of("PASS_ALL_DONE"), Text.Of("PASS_COMPLETE_TEXT"));
    }

    protected override void OnContinueButtonPressed() => SignalBus.Get<QiroPassEndPopupClosedSignal>().Invoke(Data.Id);

    protected override void OnCloseButtonPressed() => OnContinueButtonPressed();

    [Template(PassLayout.Folder + "End")]
    private static SceneObject Build()
    {
        var view = new QiroPassEndPopupView();
        return Build(view, "Pass end", "PASS_END", view._words, "PASS_CONTINUE", hasTimer: false);
    }
}
