/*
 * Checks what the win screen decides and shows once a level is won. The first two tests ask
 * `ShouldShowContinueButton` whether the player goes on or is led home, one through the running
 * game's own service and one through a service built by hand around a stub booster. The third
 * plays a whole win, from chest pop-up to the "Next unlock" title, while listening for analytics.
 * The last parses level groups on its own, with no game running.
 */
using System.Text.Json.Nodes;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Events.SeasonPass;
using Oravine.Game.Events.SeasonPass.Balance;
using Oravine.Game.Play.Boosters.SuperBooster;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Levels;
using Oravine.Game.Play.WinStreak;
using Oravine.Game.Play.Winning.Revamp;
using Oravine.Game.Teams.Screens;
using Oravine.Game.Teams.Service;
using Oravine.Game.Tests.Events.SeasonPass;

namespace Oravine.Game.Tests.Play.Winning;

/// <summary>What the win screen does for features that bring their own services.</summary>
public sealed class WinningPartsTests
{
    /// <summary>
    /// Only a pass that is bought and still unclaimed takes the continue button away: (true, false)
    /// gives false. Without a purchase, or once the rewards are claimed, the player goes on.
    /// </summary>
    [Theory]
    [InlineData(false, false, true)]
    [InlineData(true, false, false)]
    [InlineData(true, true, true)]
    public void A_bought_pass_leads_home_until_its_first_rewards_are_taken(bool isPurchased, bool isClaimed, bool goesOn)
    {
        using var game = new TestGame { Level = 7 }.Start();
        // The event is registered under the id "pass", the same id the two balance flags below are
        // stored under.
        game.Get<IQiroPassEventsManager>().RegisterEvent(new() { EventId = "pass" }, PassAssets.Of(new AddressableAsset("")));
        game.Get<IQiroPassBalanceDataProvider>().SetPurchased("pass", isPurchased);
        game.Get<IQiroPassBalanceDataProvider>().SetFirstRewardsClaimed("pass", isClaimed);
        Assert.Equal(goesOn, game.Get<IGameProgressUtilService>().ShouldShowContinueButton());
    }

    [Theory]
    [InlineData(false, false, true)]
    [InlineData(true, false, false)]
    [InlineData(false, true, false)]
    public void A_super_booster_that_is_charged_or_new_leads_home(bool canActivate, bool isJustUnlocked, bool goesOn)
    {
        using var game = new TestGame { Level = 7 }.Start();
        // Four of the five services come from the running game; only the booster is swapped, so
        // the differing answers can come from nothing but its two flags. Either flag alone is
        // enough to lead home.
        var service = new GameProgressUtilService(
            game.Get<ILevelService>(), game.Get<IQiroMasterProgressService>(), new SuperBooster(canActivate, isJustUnlocked),
            game.Get<IQiroPassEventsManager>(), game.Get<IQiroPassBalanceDataProvider>());
        Assert.Equal(goesOn, service.ShouldShowContinueButton());
    }

    [Fact]
    public void The_journey_chest_opens_its_own_pop_up_and_the_teams_after_it_are_reported_once()
    {
        using var game = new TestGame { Level = 7, HasUnlocks = true, Bind = services => services.Instance<ITeamsTutorialService>(new TeamsAt(23)) };
        // The edit comes before `Start`, so the game starts with it. It replaces the whole list of
        // unlocks, leaving the journey chest at level 7, the level about to be won.
        game.Backend.Edit("game-config", configuration => configuration["levelCompleteFeatureUnlock"]!["FeatureUnlockElementsWrapper"]!["FeatureUnlockElements"] =
            JsonNode.Parse("""{ "Features": { "journeyChest": 7 } }"""));
        game.Start();
        var reports = new List<TeamsAnalyticsEvent>();
        // Listening starts before the win so that no report made on the way is missed, and `using`
        // ends it with the test.
        using var subscriptions = new Subscriptions().On(SignalBus.Get<TeamsAnalyticsSignal>(), reports.Add);

        game.WinLevel();
        game.RunUntil(() => game.IsVisible("JourneyChestUnlock"));
        game.PressWhenReady("CLAIM");
        // Claiming the chest hands control back to the win pop-up; its title is read only once it
        // waits for the player.
        game.RunUntil(() => game.WinPopUp!.IsWaitingForPlayer);

        Assert.Equal("Next: Teams", game.Text("Next unlock/Title"));
        // `Assert.Single` fails on no match as well as on two, which is what holds the report to
        // exactly once. The level reported is 8 because level 7 has just been won.
        var seen = Assert.Single(reports, report => report.Name == "teams_unlock_win_screen_impression").Properties;
        Assert.Equal(["progress", "threshold", 8], [seen["presentation"], seen["unlock_path"], seen["player_level"]]);
    }

    /// <summary>
    /// Words around the numbers do no harm, as "levels 26 to 40" is valid, but 25 lies one below
    /// its start. A falling pair and a lone number are invalid and hold no level, not even the 25
    /// they name.
    /// </summary>
    [Theory]
    [InlineData("10-25", true, true)]
    [InlineData("levels 26 to 40", true, false)]
    [InlineData("25-10", false, false)]
    [InlineData("25", false, false)]
    public void A_level_group_is_two_numbers_in_rising_order(string text, bool isValid, bool holdsLevel25) =>
        Assert.Equal((isValid, holdsLevel25), (new LevelGroupConverter(text).IsValid, new LevelGroupConverter(text).IsInRange(25)));

    /// <summary>
    /// Stands in as both the service and its handler: `GetHandlerByName` returns the same object
    /// for any name, so the two constructor flags are answered whichever role is asked.
    /// </summary>
    private sealed record SuperBooster(bool CanActivate, bool IsJustUnlocked) : ISuperBoosterService, ISuperBoosterHandler
    {
        public SpeederSuperBoosterConfigData? SuperBoosterConfigData => null;

        public bool IsReadyToUse => false;

        public void OnAppLoad() { }

        public void OnReinitialize() { }

        public bool ShouldShowEntryAnimation() => false;

        public void MarkEntryAnimationAsPlayed() { }

        public bool IsFeatureActive() => true;

        /// <summary>
        /// Active and unlocked are fixed to true, so a check on either cannot mask the flags under
        /// test.
        /// </summary>
        public bool IsFeatureActiveAndUnlocked() => true;

        public ISuperBoosterHandler GetHandlerByName(string name) => this;

        public SuperBoosterAccumulationData GetAccumulationData() => default;

        public int GetLevelToActivate() => 10;

        public bool GetTutorialState(string tutorialId) => true;

        public void SetTutorialState(string tutorialId, bool state) { }

        public bool CanActivateSuperBooster() => CanActivate;

        public bool IsSuperBoosterUnlockedLevelReached() => IsJustUnlocked;
    }
}
