using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Events.Tournaments.Reports;
using Oravine.Game.Events.Tournaments.ViewData;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Interface.Tutorials.Hands;
using Oravine.Game.LiveOps;
using Oravine.Game.LiveOps.Progress.Views;

namespace Oravine.Game.Events.Tournaments.Views;

/// <summary>An event's rules. On a first visit a hand points at the button that opens them.</summary>
public sealed class TournamentInfoComponent : PopupViewBase, IPopupDataInitializable<TournamentInfoPopUpViewData>
{
    private static readonly string[] Pictures = ["icons/game", "icons/flame", "icons/chest-red"];
    private static readonly Tone[] WeightTones = [Tone.Green, Tone.Violet, Tone.Red];

    private readonly TournamentPopupMultiplierBarComponent _multiplierBar = new(840);
    private readonly LocalizedText[] _rules = [.. Pictures.Select((_, index) => TournamentLayout.Words($"Rule{index + 1}", $"TOURNAMENT_RULE_{index + 1}"))];
    private readonly Row _payTable = new(16, "Pay table") { Active = false };
    private readonly Picture _hand = new("icons/hand", "Hand") { Anchor = Side.TopLeft, Offset = new(110, -290), Size = new(190) };
    private readonly PlayArea _pointer = new("Pointer") { Active = false };
    private SceneObject _page = null!;
    private TournamentInfoPopUpViewData _data = null!;
    private string _source = "";

    private string EventId => _data.ViewData.Id;

    public void Initialize(TournamentInfoPopUpViewData data)
    {
        (_data, _page.Active) = (data, !data.ShouldShowFtue);
        _multiplierBar.Show(data.GenericProgressViewData);
        foreach (var rule in _rules)
            rule.Fill(data.LeaderboardSize, data.TargetGoal, Localisation.Number(data.InfoGrandPrizeAmount));
        foreach (var (value, earn) in data.ClientPayTable?.AttemptWin ?? [])
        {
            if (WeightTones.ElementAtOrDefault(value - 1) is not { } tone)
                continue;
            var words = new Label(Text.Of($"TOURNAMENT_EARN_{value}", "+{0}", earn)) { Inset = new(8, 8, 0, 12), Style = Lettering.On(tone, 38) };
            _payTable.Add(new Plate(new(tone) { Radius = 36, Lip = 10 }) { Size = new(268, 110), Content = [words] });
            _payTable.Active = true;
        }
    }

    public void ShowFtue(string source)
    {
        (_source, _pointer.Active) = (source, true);
        _hand.SlideTo(_hand.Offset + new Vector2(0, 36), 0.45f).Ease(Ease.InOutSine).Loops(-1, LoopKind.Yoyo);
        TournamentAnalyticTriggerType.FtuePopupAppeared.Raise(EventId, source);
        SignalBus.Get<TournamentFtuePopupShownSignal>().Invoke(EventId);
        TournamentAnalyticTriggerType.FtueHandShown.Raise(EventId, source);
    }

    public void ShowInfo(string source)
    {
        (_source, _pointer.Active, _page.Active) = (source, false, true);
        TournamentAnalyticTriggerType.InfoPopupAppeared.Raise(EventId, source);
        if (_data.ShouldShowFtue)
            TournamentAnalyticTriggerType.FtueInfoClicked.Raise(EventId, source);
    }

    public void OnInfoButtonClicked()
    {
        TournamentAnalyticTriggerType.FtuePopupClosed.Raise(EventId, LiveOpConst.InfoClicked);
        TournamentAnalyticTriggerType.FtueHandRemoved.Raise(EventId, _source);
        ShowInfo(LiveOpConst.InfoClicked);
        _page.GetBelow<Panel>()!.PopIn();
    }

    public override void Close()
    {
        if (IsOnItsWayOut)
            return;
        base.Close();
        TournamentAnalyticTriggerType.InfoPopupClosed.Raise(EventId, "background_clicked");
        if (_data.ShouldShowFtue)
            TournamentAnalyticTriggerType.FtueInfoClosed.Raise(EventId, LiveOpConst.InfoClicked);
    }

    [Template(TournamentLayout.Folder + "Help")]
    private static SceneObject Build()
    {
        var view = new TournamentInfoComponent();
        var popup = MessageLayout.Build(view, "Tournament help", Text.Of("TOURNAMENT_HELP"), view.Close, Rule(0), view._payTable, Rule(1), view._multiplierBar.Element, Rule(2));
        var button = TournamentLayout.Info(view.OnInfoButtonClicked);
        var hint = new TutorialBubble(Text.Of("TOURNAMENT_FIRST_VISIT")) { Anchor = Side.Top, Offset = new(0, -530), Size = new(800, 180) };
        hint.PointAt(Rect.Around(new(-hint.Size.X, 0), Vector2.Zero));
        (button.Name, view._page) = ("Explain", popup.Find("Frame")!);
        view._pointer.Content = [button, view._hand, hint];
        popup.Content = [view._pointer, new TournamentTexts()];
        return popup;

        Element Rule(int index)
        {
            (view._rules[index].Size, view._rules[index].Style) = (new(620, 0), view._rules[index].Style with { Align = TextAlign.Left });
            return new Row(28) { Content = [new Picture(Pictures[index], $"Picture{index + 1}") { Size = new(180), MinSize = new(180), KeepShape = true }, view._rules[index]] };
        }
    }
}
