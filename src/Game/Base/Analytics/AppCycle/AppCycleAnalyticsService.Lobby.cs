/*
 * Reports which lobby pages are seen and what is tapped there. Page views start from
 * CreatePageView, which adds the coins in the piggy bank and the session count, and some events
 * are then passed through With to gain parameter groups from other features. The navigation click
 * is also the handler of NavigationMenuChangedSignal, subscribed in InitializeAsync.
 */
using Oravine.Game.Base.Analytics.Parameters;
using Oravine.Game.Base.PlayerData;
using Player = Oravine.Game.Base.PlayerData.PlayerData;

namespace Oravine.Game.Base.Analytics;

// The lobby and its pages.
public partial interface IAppCycleAnalyticsService
{
    /// <param name="impressionSource">How the page was reached.</param>
    void SendOnLobbyView(string impressionSource, string backgroundCreative);

    void SendOnCollectionView(string pageName, string impressionSource);

    void SendDailyPuzzleScreenView(string impressionSource);

    void SendCollectionRewardClaimed(string blockId);

    void SendNavigationButtonClicked(int index);

    void SendOnCollectionRoomViewStat(int session, int piggyBank);
}

public sealed partial class AppCycleAnalyticsService
{
    /// <summary>
    /// The position in this array is the index of the button in the navigation bar, so a change in
    /// the order of the bar must be made here too.
    /// </summary>
    private static readonly string[] NavigationButtons = ["collection", "qiro_place", "home", "daily_puzzle", "leaderboard"];

    public void SendOnLobbyView(string impressionSource, string backgroundCreative) => With(
            CreatePageView("lobby_impression").AddParam("impression_source", impressionSource).AddParam("creative", backgroundCreative),
            ParameterGroup.CollectionRewardIndicator,
            ParameterGroup.UnclaimedCollectionRewards)
        .Send();

    public void SendOnCollectionView(string pageName, string impressionSource) => With(
            CreatePageView("collection_impression").AddParam("page_name", pageName).AddParam("impression_source", impressionSource),
            ParameterGroup.UnclaimedCollectionRewards)
        .Send(flushImmediately: true);

    public void SendDailyPuzzleScreenView(string impressionSource) =>
        CreatePageView("daily_puzzle_impression").AddParam("impression_source", impressionSource).Send();

    /// <summary>
    /// The empty current_block_id is put in before the parameter groups are applied, so the key is
    /// there whatever they add.
    /// </summary>
    public void SendCollectionRewardClaimed(string blockId) => With(
            CreateEvent("tap_to_claim").AddParam("type", "collection_reward").AddParam("block_id", blockId).AddParam("current_block_id", ""),
            ParameterGroup.CurrentContentBlock,
            ParameterGroup.UnclaimedCollectionRewards)
        .Send();

    /// <summary>
    /// Index 0 is the collection button, and its click also tells of the rewards that wait there
    /// unclaimed.
    /// </summary>
    public void SendNavigationButtonClicked(int index)
    {
        var click = CreateEvent("navigation_bar_click");
        if (index == 0)
            With(click, ParameterGroup.UnclaimedCollectionRewards);
        // An index outside the array, such as -1 or 5, does not throw but sends an empty
        // button_type; index 3 sends "daily_puzzle".
        click.AddParam("button_type", NavigationButtons.ElementAtOrDefault(index) ?? "").Send();
    }

    /// <summary>
    /// Takes the session and the piggy bank from the caller, where CreatePageView reads the current
    /// values itself.
    /// </summary>
    public void SendOnCollectionRoomViewStat(int session, int piggyBank) =>
        CreateEvent("on_collection_room_view").AddParam("session", session).AddParam("piggy_bank", piggyBank).Send();

    private IAnalyticsEvent CreatePageView(string name) =>
        CreateEvent(name).AddParam("piggy_bank", PiggyBankData.Coins).AddParam("session", Player.SessionCount);
}
