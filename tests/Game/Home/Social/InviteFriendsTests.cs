using Oravine.Backend;
using System.Text.Json.Nodes;
using Oravine.Backend.Accounts;
using Oravine.Backend.Invitations;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Home.Social.InviteFriends;
using Oravine.Game.Home.Social.InviteFriends.Data;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Tests.Home.Social;

public sealed class InviteFriendsTests : IDisposable
{
    private const string Popup = "InviteFriends";

    private readonly TestGame _game = new() { Level = 30, HasInvitations = true, Toggles = { ["invite_friends_ftue"] = false } };

    private string Player => _game.Backend.Server.Office.Players[0];

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Missions_are_paid_by_the_points_that_this_device_has_not_shown_and_so_is_the_last()
    {
        _game.Backend.Edit("calendar", calendar => calendar["events"]!["invitations"]!["data"]!["invite"]!["missions"] = new JsonArray(Mission(1, 5, 1), Mission(2, 10, 10), Mission(3, 20, 100)));
        StartKnown();
        ClosePopup();
        StartWith(newFriends: 4);
        Assert.Equal(0, PlayerData.Coin);

        // The device has shown more than the backend has heard of.
        _game.Close();
        Preferences.Current.Set("invitations-20260105", """{"CurrentPoints":7}""");
        StartWith(newFriends: 6);
        Assert.Equal(10, PlayerData.Coin);
        StartWith(newFriends: 10);
        Assert.Equal(110, PlayerData.Coin);
        _game.Restart();
        _game.Run(2);
        Assert.Equal((110, false), (PlayerData.Coin, _game.IsVisible(Popup)));
    }

    [Fact]
    public void The_party_adds_rewards_while_it_runs_and_a_mission_pays_the_locked_frame()
    {
        _game.Date = new(2026, 1, 24, 12, 0, 0);
        StartKnown();
        ClosePopup();
        StartWith(newFriends: 3);
        Assert.Equal((500 + 1000, true), (PlayerData.Coin, LifeSystemData.IsInLimitlessLife()));
        _game.RunUntil(() => _game.IsVisible("CosmeticReward"));
        _game.Run(1);
        _game.Press("CONTINUE");

        _game.Skip(TimeSpan.FromDays(2));
        _game.Run(1);
        Assert.Equal("permanent", _game.Get<IInviteFriendsService>().GetAnalyticsEventId());
        _game.SendReports();
        Assert.Equal(
            ["special_event_activated", "special_event_mission_completed", "special_event_mission_completed", "special_event_ended"],
            _game.Events("special_event_").Where(sent => $"{sent["type"]}" == "invite_friends").Select(sent => sent.Name));
    }

    [Fact]
    public void The_partys_trigger_opens_the_pop_up_at_the_second_return_and_never_again()
    {
        _game.Date = new(2026, 1, 24, 12, 0, 0);
        StartKnown();
        ClosePopup();
        foreach (var isShown in (bool[])[false, true, false])
        {
            _game.WinLevel();
            _game.Get<EnvironmentManager>().ReturnToLobby().Forget();
            _game.Run(6);
            Assert.Equal(isShown, _game.IsVisible(Popup));
            if (isShown)
                ClosePopup();
        }
    }

    [Fact]
    public void The_pop_up_signs_in_and_then_passes_the_link_on()
    {
        StartKnown();
        _game.RunUntil(() => _game.IsVisible(Popup));
        _game.Run(4);
        _game.Press("Account");
        _game.Press("Account");
        _game.Run(1);
        _game.PressWhenReady("Account");
        Assert.Contains("oravine://invite?deep_link_sub1=", Clipboard.Text);

        _game.Press($"{Popup}/Close");
        _game.Press($"{Popup}/Close");
        _game.SendReports();
        Assert.Single(_game.Events("feature_popup_closed"), closed => $"{closed["type"]}" == "invite_friends");
        Assert.Single(_game.Events("feature_popup_clicked"), click => $"{click["button_type"]}" == "facebook_login");
    }

    [Fact]
    public void A_game_that_starts_offline_keeps_the_invitations_to_itself()
    {
        StartKnown();
        ClosePopup();
        _game.Close();
        _game.Backend.Server.Office.BringFriends(Player, 1);
        _game.LoseConnection();
        _game.Start();
        _game.Run(3);
        Assert.Equal((true, false), (_game.Get<IInviteFriendsService>().IsFeatureAvailable(), _game.IsVisible(Popup)));
    }

    [Fact]
    public void A_link_that_was_taken_without_a_connection_counts_as_soon_as_there_is_one()
    {
        _game.Level = 5;
        _game.ExpectError("Error trying to link invitee. Error: offline-mode");
        _game.Start().SwitchTo("second");
        _game.LoseConnection();
        _game.Close();
        var office = _game.Backend.Server.Office;
        _game.Link = $"oravine://invite?deep_link_sub1={office.With((InvitationStore invitations) => invitations.TokenOf(Player))}";
        _game.Start();

        _game.RegainConnection();
        _game.RunUntil(() => office.With((InvitationStore invitations) => invitations.InviterOf(office.Players[1])) == Player);
    }

    [Fact]
    public void A_friend_who_joins_while_the_pop_up_loads_counts_and_pays()
    {
        StartKnown();
        ClosePopup();
        var controller = _game.Get<IInviteFriendsController>();
        var asked = controller.CreatePopupData(RequestFrom.UserClick, "test")!;
        _game.Backend.Server.Office.BringFriends(Player, 1);
        _game.RunUntil(_game.Get<IInviteFriendsService>().IsThereUnclaimedFriend);
        Assert.True(controller.TryGetMainPopupAsset(out var asset));
        _game.Get<IPopupService>().ShowAsync(asset, asked).Forget();
        ClosePopup();
        Assert.Equal(500, PlayerData.Coin);
    }

    [Fact]
    public void What_was_paid_without_a_connection_is_told_as_soon_as_there_is_one()
    {
        var office = ClaimWelcomeGiftWithoutConnection();
        Assert.Equal(600, PlayerData.Coin);
        Assert.False(Known().ChallengeClaimed);

        _game.RegainConnection();
        _game.RunUntil(() => Known().ChallengeClaimed);

        InvitationProgress Known() => office.With((InvitationStore invitations) => invitations.ProgressOf(Player));
    }

    [Theory, InlineData(2, "1 2 3 4 3 4 3"), InlineData(0, "1 2 3 4 4 4 4")]
    public void Missions_beyond_the_bonus_repeat_its_last_ones(int repeated, string expected)
    {
        var missions = Enumerable.Range(1, 7).Select(index => new Mission(index, index, null)).ToList();
        var bonus = new BonusInviteFriendsInfo([.. Enumerable.Range(1, 4).Select(index => new BonusMission(index, new([new GenericRewardPackData("pack", "", index)])))], repeated);
        Assert.Equal(expected, string.Join(' ', new MergedMissionsData(missions, bonus).PermanentAndBonusPairedData.Select(pair => pair.BonusRewards!.Rewards[0].Amount)));
    }

    [Fact]
    public void A_gift_that_went_with_an_outdated_state_is_offered_again()
    {
        var office = ClaimWelcomeGiftWithoutConnection();
        _game.Close();
        office.PlayElsewhere(Player, "storeCoin", """{"version":1,"coins":70}""");
        _game.RegainConnection();
        _game.Start();
        Assert.Equal(70, PlayerData.Coin);
        _game.PressWhenReady("WelcomeChallenge/Main");
        _game.RunUntil(() => PlayerData.Coin == 670);
    }

    private BackOffice ClaimWelcomeGiftWithoutConnection()
    {
        StartKnown();
        ClosePopup();
        var office = _game.Backend.Server.Office;
        var inviter = office.With((AccountStore accounts) => accounts.LogIn("inviter's device", null, null));
        office.Do((InvitationStore invitations) => invitations.Add(Player, inviter));
        _game.Restart();
        _game.RunUntil(() => _game.IsVisible("WelcomeChallenge"));
        _game.Run(1);
        _game.LoseConnection();
        _game.PressWhenReady("WelcomeChallenge/Main");
        _game.Run(5);
        return office;
    }

    private static JsonObject Mission(int index, int points, int coins) => new()
    {
        ["missionIndex"] = index, ["points"] = points,
        ["rewards"] = new JsonArray(new JsonObject { ["type"] = "basic", ["rewardType"] = 0, ["subType"] = 4, ["amount"] = coins }),
    };

    // A device that has never met the event gets it when the greeting is over.
    private void StartKnown()
    {
        _game.Start();
        _game.Restart();
    }

    private void StartWith(int newFriends)
    {
        if (_game.IsRunning)
            _game.Close();
        _game.Backend.Server.Office.BringFriends(Player, newFriends);
        _game.Start();
        ClosePopup();
    }

    private void ClosePopup()
    {
        _game.RunUntil(() => _game.IsVisible(Popup));
        _game.Run(1);
        _game.PressWhenReady($"{Popup}/Close");
        _game.Run(1);
    }
}
