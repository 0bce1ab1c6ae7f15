using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network.SocialLogin;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Home.Lobby.Settings;
using Oravine.Game.Home.Lobby.Settings.Accounts;
using Oravine.Game.Home.Social;

namespace Oravine.Game.Tests.Home;

public sealed class SettingsAccountTests
{
    [Fact]
    public void Without_the_token_login_trying_again_uses_the_button_that_failed()
    {
        var network = new Network { Error = "refused" };
        using var game = new TestGame { Level = 12, Toggles = { ["new_menu"] = false }, Bind = bind => bind.Instance<ISocialNetwork>(network) };
        game.Backend.Edit("client-config", config => config["token_based_social_login"] = false);
        game.Start().PressWhenReady("Settings");
        game.PressWhenReady("Facebook");
        game.WaitForScreen(LogInFailedPopUp.Name);
        Assert.False(game.IsVisible("Apple"));

        network.IsCancelled = true;
        game.Press("TRY_AGAIN");
        game.Run(0.5);
        Assert.True(game.CanPress("TRY_AGAIN"));

        (network.Error, network.IsCancelled) = ("", false);
        game.Press("TRY_AGAIN");
        game.PressWhenReady("Sign out");
        Assert.Equal(("me", false), (SocialLoginData.FacebookId, game.Screens.IsScreenActive(LogInFailedPopUp.Name)));
        game.PressWhenReady("LOG_OUT");
        game.Run(0.5);
        Assert.Equal(("", true, null), (SocialLoginData.FacebookId, game.CanPress("Facebook"), network.Account));
        game.SendReports();
        Assert.Equal(
            ["click success", "facebook error refused", "click success", "facebook cancel", "click success", "facebook success", "backend success"],
            game.Events("facebook_login").Select(step => $"{step["request_name"]} {step["reason"]} {step["error_message"]}".Trim()));
        Assert.Equal(3, game.Metrics("client_social_login").Count);
    }

    [Fact]
    public void A_network_that_is_not_ready_yet_fails_only_the_sign_in_of_that_moment()
    {
        var network = new Network { Ready = new() };
        using var game = new TestGame { Level = 12, Bind = bind => bind.Instance<ISocialNetwork>(network) }.Start();
        var (login, ends) = (game.Get<FacebookLoginController>(), new List<string>());
        login.SignIn(() => ends.Add("linked"), null, () => ends.Add("failed"));
        network.Ready.SetResult();
        game.Run(0.1);
        login.SignIn(() => ends.Add("linked"), null, () => ends.Add("failed"));
        game.Get<AppleLoginController>().SignIn(() => ends.Add("linked"), null, reason => ends.Add($"no apple{reason}"));
        game.RunUntil(() => ends.Count == 3);
        Assert.Equal(["failed", "no apple", "linked"], ends);

        game.SendReports();
        Assert.Equal("fb_not_init", (string?)game.Events("facebook_login")[1]["error_message"]);
        Assert.Contains(game.Metrics("client_social_login"), metric => metric.Contains("auth_manager_empty"));
    }

    [Fact]
    public void Offline_no_account_is_linked()
    {
        using var game = new TestGame { Level = 12 }.Start();
        game.LoseConnection();
        game.RunUntil(() => game.Get<IOfflineService>().IsOffline);
        var end = "";
        game.Get<SocialLogin>().SocialLogIn("facebook", "me", "me.1", () => end = "linked", error => end = error);
        game.RunUntil(() => end != "");
        Assert.Equal(("login_failed", ""), (end, SocialLoginData.FacebookId));
    }

    [Fact]
    public void The_partners_entry_asks_its_event_for_the_pop_up_and_the_menu_closes_even_when_none_comes()
    {
        using var game = new TestGame { Level = 12 }.Start();
        var asked = new List<string>();
        using var heard = new Subscriptions().On(SignalBus.Get<SettingBadgeButtonClickSignal>(), asked.Add);
        Assert.Equal("partner_info_no_event", game.Get<IGameSettingsService>().InvitePartnerButtonTooltipKey);
        game.AnnouncePartners(hasButton: false);
        Assert.Equal("partner_info_dis", game.Get<IGameSettingsService>().InvitePartnerButtonTooltipKey);

        game.AnnouncePartners(hasButton: true);
        game.PressWhenReady("Settings");
        game.PressWhenReady("INVITE_PARTNERS");
        game.Run(2);
        Assert.Equal(HamburgerMenuPopup.Name, game.TopScreen);
        game.Run(0.5);
        Assert.False(game.Screens.IsScreenActive(HamburgerMenuPopup.Name));
        Assert.Equal(["spring"], asked);
    }

    private sealed class Network : ISocialNetwork
    {
        public string Error { get; set; } = "";

        public bool IsCancelled { get; set; }

        public SocialAccount? Account { get; private set; }

        public TaskCompletionSource? Ready { get; init; }

        public Task Initialize() => Ready?.Task ?? Task.CompletedTask;

        public Task<SocialNetworkAnswer> LogIn(IReadOnlyList<string> permissions)
        {
            Account = Error == "" && !IsCancelled ? new("me", "me.1", permissions) : null;
            return RefreshToken();
        }

        public Task<SocialNetworkAnswer> RefreshToken() => Task.FromResult(new SocialNetworkAnswer(IsCancelled ? "" : Error, IsCancelled));

        public void LogOut() => Account = null;
    }
}
