using Oravine.Backend.Friends;
using Oravine.Backend.Invitations;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Economy.Promotions;
using Oravine.Game.Home.Lobby.Settings;
using Oravine.Game.Home.Social.Friends;
using Oravine.Game.Home.Social.InvitePartner;
using Oravine.Game.Home.Social.InvitePartner.Tutorials;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Tutorials.Canvases;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Tests.Home.Social;

public sealed class InvitePartnerTests : IDisposable
{
    private readonly TestGame _game = new TestGame { Level = 30, Toggles = { ["invite_friends_ftue"] = false, ["daily_puzzle_ftue"] = false, ["albums_ftue"] = false } }.WithPromotion("partners");

    public void Dispose() => _game.Dispose();

    [Fact]
    public void An_invited_friend_stands_in_the_pop_up_and_each_level_goal_pays_once()
    {
        _game.Start();
        Assert.Null(Mark());
        var friend = Invite("Poppy", level: 12);
        _game.Restart();
        Assert.Equal(1, Mark()?.Value);

        var invitations = new List<string>();
        using var listening = new Subscriptions().On(SignalBus.Get<OpenInviteFriendsDialogSignal>(), invitations.Add);
        OpenPartners();
        Assert.Equal(("Poppy", "Level 13", true), (_game.Text("Partner name"), _game.Text("Partner level"), _game.IsVisible("Invite a partner")));
        _game.Press("Invite a partner");
        Assert.Equal(["Invite Partner"], invitations);
        _game.TakeOffer("hello-1");
        Assert.Equal((150, null), (PlayerData.Coin, Mark()));
        _game.Dismiss("Close");

        _game.Restart();
        Assert.Null(Mark());
        _game.Backend.Server.Office.PutState(friend, "level", """{ "level": 30 }""");
        _game.Restart();
        Assert.Equal(1, Mark()?.Value);
        _game.SendReports();
        Assert.Single(_game.Events("partner_added_to_partner_list"));
    }

    [Fact]
    public void A_partner_who_has_signed_in_to_another_account_leaves_a_place_that_still_pays()
    {
        _game.Start();
        var office = _game.Backend.Server.Office;
        var guest = Invite("Poppy", level: 12);
        office.BringFriends(guest, 1);
        var account = office.Players[^1];
        office.PutState(account, "level", """{ "level": 30 }""");
        office.Do((Friendships friendships) => friendships.OnSignedIn(guest, account));
        office.Do((Invitations invitations) => invitations.OnSignedIn(guest, account));

        _game.Restart();
        OpenPartners();
        Assert.True(_game.IsVisible("Gone"));
        _game.TakeOffer("hello-1");
        Assert.Equal(150, PlayerData.Coin);
    }

    [Fact]
    public void A_lesson_that_was_due_without_a_connection_comes_when_there_is_one()
    {
        _game.HasLessons = true;
        var begun = 0;
        using var listening = new Subscriptions().On(SignalBus.Get<InvitePartnerTutorialStepSignal>(), step => begun += step.Started ? 1 : 0);
        _game.Start().RunUntil(() => begun == 1);
        _game.LoseConnection();
        _game.RunUntil(() => !IsTeaching);
        _game.WinLevel();
        _game.GoHome();
        _game.Run(1);
        Assert.Equal(1, begun);

        _game.RegainConnection();
        _game.RunUntil(() => !_game.Get<IOfflineService>().IsOffline);
        _game.WinLevel();
        _game.Get<EnvironmentManager>().ReturnToLobby().Forget();
        _game.RunUntil(() => begun == 2);
    }

    [Fact]
    public void The_lesson_leads_from_the_lobby_into_the_pop_up_once_and_gives_the_input_back()
    {
        _game.HasLessons = true;
        var steps = new List<string>();
        var invitations = 0;
        using var listening = new Subscriptions()
            .On(SignalBus.Get<InvitePartnerTutorialStepSignal>(), step => steps.Add($"{step.StepIndex} {step.Started}"))
            .On<OpenInviteFriendsDialogSignal>(() => invitations++);
        _game.Start().RunUntil(() => IsTeaching);
        _game.PressWhenReady("Settings");
        _game.PressWhenReady("INVITE_PARTNERS");
        for (var step = 3; step <= 5; step++)
        {
            _game.RunUntil(() => steps.Contains($"{step} True"));
            _game.Run(0.6);
            _game.PressAt(_game.Find("Invite friends")!.WorldPosition.AsVector2() + Display.Size / 2);
        }

        // The last step speaks of the button in its light, which is not for who only taps on.
        Assert.Equal(0, invitations);
        _game.PressWhenReady("Invite friends");
        _game.RunUntil(() => !IsTeaching);
        Assert.Equal(1, invitations);
        Assert.Equal(Enumerable.Range(1, 5).SelectMany(step => new[] { $"{step} True", $"{step} False" }), steps);
        _game.PressWhenReady("Close");
        _game.Run(1);
        Assert.True(_game.CanPress("Play"));

        _game.Restart();
        _game.Run(3);
        Assert.Equal((false, true), (IsTeaching, _game.CanPress("Play")));
    }

    [Fact]
    public void The_lesson_reaches_its_pop_up_before_anything_else_that_waits_in_the_lobby()
    {
        _game.HasLessons = true;
        _game.Start().RunUntil(() => IsTeaching);
        var next = new RunCallbackGameAction(5, actionToExecute: null);
        _game.Get<IActionSequencerService>().AddAction(SequenceKind.Lobby, next);
        _game.PressWhenReady("Settings");
        _game.PressWhenReady("INVITE_PARTNERS");
        _game.RunUntil(() => _game.PromotionPopUp() != null);
        Assert.False(next.IsCompleted);
    }

    [Fact]
    public void A_lesson_that_loses_the_connection_leaves_the_lobby_free_and_comes_again()
    {
        _game.HasLessons = true;
        _game.Start().RunUntil(() => IsTeaching);
        _game.Run(1);
        _game.LoseConnection();
        _game.RunUntil(() => !IsTeaching);
        _game.RegainConnection();
        _game.Run(1);
        Assert.True(_game.CanPress("Play"));
        _game.Restart();
        _game.RunUntil(() => IsTeaching);
    }

    [Fact]
    public void One_event_is_kept_until_it_ends_and_a_new_one_begins_with_a_fresh_record()
    {
        _game.Backend.Edit("calendar", calendar => calendar["promotions"]!.AsObject().Remove("partners"));
        _game.Start();
        var (partners, record) = (_game.Get<IInvitePartnerProvider>(), _game.Get<InvitePartnerDataModel>());
        Register("a", days: 1);
        record.AddSeenPartnerId("someone");
        _game.AllowErrors("but another event is currently active: a.");
        Register("b", days: 9);
        Assert.Equal(("a", true, true), (partners.Data!.EventId, partners.IsActiveEvent(), record.IsPartnerSeen("someone")));

        _game.Skip(TimeSpan.FromDays(2));
        Assert.False(partners.IsActiveEvent());
        Register("a", days: -1);
        Register("b", days: 7);
        Assert.Equal(("b", true, false), (partners.Data!.EventId, partners.IsActiveEvent(), record.IsPartnerSeen("someone")));
    }

    [Fact]
    public void Each_partner_and_each_loss_of_one_is_announced_at_the_first_opening_only()
    {
        _game.Start().AllowErrors("Failed to get partner data from friends service");

        // The groups have no offers, which the reports expect.
        _game.AllowErrors("Error reporting");
        var heard = new List<string>();
        using var listening = new Subscriptions()
            .On(SignalBus.Get<PartnerAddedToPartnerListSignal>(), (_, partner) => heard.Add($"added {partner}"))
            .On<PartnerRemovedSignal>(() => heard.Add("removed"))
            .On<InvitePartnerPopUpOpenedSignal>(() => heard.Add("opened"))
            .On<InvitePartnerPopUpClosedSignal>(() => heard.Add("closed"));
        var data = new PromotionViewData
        {
            Id = "spring", GroupsTargetProgress = [10, 25, 40],
            OffersGroups = [new("a", 3, 0, "activeGroup", []), new("place", 0, 1, "futureGroup", []), new("b", 0, 2, "removedGroup", [])],
        };
        for (var opening = 0; opening < 2; opening++)
        {
            var popUp = _game.Services.Spawn("Promotions/InvitePartner", UIContainer.Instance!.Owner);
            popUp.GetBelow<InvitePartnerPopupView>()!.Initialize(data);
            Assert.Equal(["Level 10", "Level 25", "Level 40"], popUp.GetAllBelow<LevelTitleView>().Select(title => title.Owner.GetBelow<LocalizedText>()!.Shown));
            popUp.Destroy();
            _game.Run(0.1);
        }

        Assert.Equal(["added a", "added b", "removed", "opened", "closed", "opened", "closed"], heard);
    }

    private static bool IsTeaching => Stage.Find<LobbyTutorialCanvas>() != null;

    private void Register(string id, int days)
    {
        var end = _game.Get<ITimeProvider>().ServerTimeInMilliseconds + days * TimeSpan.MillisecondsPerDay;
        SignalBus.Get<PromotionRegisterSignal>().Invoke("invite_partner", new(new() { Type = "invite_partner", EndDate = end }, id));
    }

    private NotificationMarkData? Mark() => _game.Get<ISettingsNotification>().GetNotificationByType(SettingsButton.InvitePartner, out var mark) ? mark : null;

    private string Invite(string name, int level)
    {
        var office = _game.Backend.Server.Office;
        office.BringFriends(office.Players[0], 1);
        var friend = office.Players[^1];
        office.PutState(friend, "userInfo", $$"""{ "nickName": "{{name}}" }""");
        office.PutState(friend, "level", $$"""{ "level": {{level}} }""");
        return friend;
    }

    private void OpenPartners()
    {
        _game.PressWhenReady("Settings");
        _game.PressWhenReady("INVITE_PARTNERS");
        _game.RunUntil(() => _game.PromotionPopUp() != null);
        _game.Run(1.2);
    }
}
