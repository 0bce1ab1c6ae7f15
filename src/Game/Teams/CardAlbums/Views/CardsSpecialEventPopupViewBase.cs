using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards.Flow;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Teams.CardAlbums.Views;

/// <summary>A pop-up that announces something of the album, and reports what the player does with it.</summary>
public class CardsSpecialEventPopupViewBase : PopupViewBase, IPopupDataInitializable<CardsSpecialEventPopupViewData>
{
    private CardsSpecialEventPopupViewData? _data;
    private bool _isCloseReported;

    public string PageName { get; init; } = "end_event_popup";

    /// <summary>Reported unless the data bring a source.</summary>
    public string Source { get; init; } = "LobbyReturn";

    public string ButtonName { get; init; } = "confirm";

    public RewardTray? RewardsHolder { get; init; }

    private string ReportedSource => _data is { Source.Length: > 0 } ? _data.Source : Source;

    public void Initialize(CardsSpecialEventPopupViewData data)
    {
        _data = data;
        if (data.RewardsData != null)
            RewardsHolder?.SetRewards(data.RewardsData);
        SignalBus.Get<CardsSpecialEventPopupDisplayedSignal>().Invoke(new(PageName, ReportedSource));
    }

    public void OnButtonClicked() => CloseWith(ButtonName);

    public void OnCloseButtonClicked() => CloseWith("X");

    public override Task CloseAsync()
    {
        if (!_isCloseReported)
            SignalBus.Get<CardsSpecialEventPopupClosedSignal>().Invoke(new(PageName, ReportedSource));
        _isCloseReported = true;
        return base.CloseAsync();
    }

    private void CloseWith(string clickedButton)
    {
        if (!_isCloseReported)
            SignalBus.Get<CardsSpecialEventPopupClickedSignal>().Invoke(new(PageName, ReportedSource, clickedButton, _data?.RewardsData));
        Close();
    }
}

/// <summary>The pop-up at an album's start, which names every round but the first.</summary>
public sealed class CardsEventStartPopupView : CardsSpecialEventPopupViewBase, IPopupDataInitializable<CardsEventStartPopupViewData>
{
    public Headline RoundBadge { get; } = new(default, Tone.Violet, 60) { Name = "Round", Size = new(380, 104), Active = false };

    public void Initialize(CardsEventStartPopupViewData data)
    {
        Initialize(data.SpecialEventData);
        (RoundBadge.Active, RoundBadge.Text) = (data.Round > 1, Text.Of("cards_recompletepopup_round_X", "Round {0}", data.Round));
    }
}
