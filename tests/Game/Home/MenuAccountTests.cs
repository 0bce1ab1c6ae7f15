/*
 * Checks what becomes of a player's data when they sign in, sign out or change devices.
 * ORAVINE_ACCOUNT names the account that a sign-in leads to, and SwitchTo moves the same TestGame
 * to another device. Level is set before a switch to say how far a new device's guest has come;
 * PlayerData.Progress is one less. Settle comes before a switch where the next device needs what
 * this one has sent.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Common.Cosmetics;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Network.SocialLogin;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Base.PlayerData.Currencies;
using Oravine.Game.Economy.Rewards.Greetings;
using Oravine.Game.Home.Profile;

namespace Oravine.Game.Tests.Home;

public sealed class MenuAccountTests : IDisposable
{
    /// <summary>
    /// The variable belongs to the whole process, so it would reach later tests if it stayed set.
    /// </summary>
    public void Dispose() => Environment.SetEnvironmentVariable("ORAVINE_ACCOUNT", null);

    [Fact]
    public void A_sign_in_from_the_menu_is_confirmed_again_at_the_next_start()
    {
        using var game = new TestGame { Level = 2 }.Start();
        // Signing out is possible only while signed in, so this serves as the sign of it, before
        // and after the restart.
        bool IsSignedIn() => game.Get<IAuthService>().CanLogout(AuthProviders.Facebook);
        game.PressWhenReady("Settings");
        game.PressWhenReady("SIGN_IN_WITH");
        game.RunUntil(IsSignedIn);

        game.Restart();
        Assert.True(IsSignedIn());
    }

    [Fact]
    public void Who_signs_out_keeps_the_chosen_face_and_who_signs_in_again_shows_the_accounts_picture()
    {
        using var game = new TestGame { Level = 12 }.Start().SignInToFriends();
        var (credentials, auth) = (game.Get<IPlayerCredentialsService>(), game.Get<IAuthService>());
        Assert.Equal(PlayerCredentialsService.SocialImageId, credentials.GetPlayerIconIdOrAvatarId());
        credentials.UpdateCredentials("Ada", new Dictionary<CosmeticType, string> { [CosmeticType.AvatarIcon] = LegacyCosmetics.Icon(3) });

        auth.Logout("test");
        game.Run(1);
        Assert.Equal(3, credentials.GetPlayerIconIdOrAvatarId());
        SignalBus.Get<AuthButtonLoginSignal>().Invoke(AuthProviders.Facebook, "test");
        game.RunUntil(() => auth.CanLogout(AuthProviders.Facebook));
        game.Run(2);
        // The account's picture goes before the chosen face but doesn't replace it: icon 3 is
        // still stored.
        Assert.Equal((PlayerCredentialsService.SocialImageId, 3), (credentials.GetPlayerIconIdOrAvatarId(), credentials.GetPlayerIconId()));
    }

    [Fact]
    public void The_same_account_on_a_fresh_device_brings_the_player_back()
    {
        Environment.SetEnvironmentVariable("ORAVINE_ACCOUNT", "ada");
        using var game = new TestGame { Level = 12 }.Start();
        game.Get<IPlayerCredentialsService>().UpdateCredentials("Ada", new Dictionary<CosmeticType, string>());
        game.SignInToFriends();
        var player = game.Get<IUserInfo>().UserId;
        // The backend must have the name before the player changes the device.
        game.Settle();

        // The second device starts as a guest with progress 1, so the 11 at the end can only have
        // come from the account.
        game.Level = 2;
        game.SwitchTo("second");
        Assert.NotEqual(player, game.Get<IUserInfo>().UserId);
        SignInTo(player, game);
        Assert.Equal((11, "Ada"), (PlayerData.Progress, game.Get<IPlayerCredentialsService>().GetPlayerName()));
    }

    [Fact]
    public void Who_signs_in_to_an_account_that_is_behind_keeps_the_further_progress()
    {
        Environment.SetEnvironmentVariable("ORAVINE_ACCOUNT", "ada");
        using var game = new TestGame { Level = 12 }.Start().SignInToFriends();
        game.Get<IPlayerCredentialsService>().UpdateCredentials("Ada", new Dictionary<CosmeticType, string>());
        var ada = game.Get<IUserInfo>().UserId;
        game.Settle();

        // Now the guest is ahead, with progress 20 against the account's 11.
        game.Level = 21;
        game.SwitchTo("second");
        SignInTo(ada, game);
        // A mix of both sides: the progress is the guest's, the name is the account's.
        Assert.Equal((20, "Ada"), (PlayerData.Progress, game.Get<IPlayerCredentialsService>().GetPlayerName()));
        // The first device must get the 20 as well, which shows that it was stored with the
        // account and not just kept on the second.
        game.SwitchTo("first");
        Assert.Equal((ada, 20), (game.Get<IUserInfo>().UserId, PlayerData.Progress));

        // What an account keeps doesn't go over to another one.
        Environment.SetEnvironmentVariable("ORAVINE_ACCOUNT", "ben");
        game.Level = 5;
        game.SwitchTo("third");
        game.SignInToFriends();
        var ben = game.Get<IUserInfo>().UserId;
        game.Settle();
        game.SwitchTo("second");
        game.Get<IAuthService>().Logout("test");
        game.Run(1);
        SignInTo(ben, game);
        // The device came with Ada's 20 and Ben has 4. A guest's further progress was taken along
        // above, but that of a signed-in account is not.
        Assert.Equal(4, PlayerData.Progress);
    }

    [Fact]
    public void Two_machines_of_one_account_have_what_was_bought_on_either()
    {
        Environment.SetEnvironmentVariable("ORAVINE_ACCOUNT", "ada");
        using var game = new TestGame { Level = 12 }.Start().SignInToFriends();
        var player = game.Get<IUserInfo>().UserId;
        game.Settle();
        game.SwitchTo("second");
        SignInTo(player, game);

        // The trades add 1000, 700, 400 and 100 coins and 3 acorns each. The first is made on the
        // second device, and each switch goes to the device that didn't trade, so it has to show a
        // balance it didn't make itself.
        for (var trade = 0; trade < 4; trade++)
        {
            var coins = PlayerData.Coin += 1000 - 300 * trade;
            game.Get<DynamicCurrencyBalanceData>().AddCurrency("acorns", 3);
            game.Run(1);
            game.SwitchTo(trade % 2 == 0 ? "first" : "second");
            Assert.Equal((player, coins, 3 * (trade + 1)), (game.Get<IUserInfo>().UserId, PlayerData.Coin, game.Get<DynamicCurrencyBalanceData>().GetCurrency("acorns")));
        }
    }

    [Fact]
    public void The_daily_reward_is_paid_once_on_all_devices_of_an_account()
    {
        Environment.SetEnvironmentVariable("ORAVINE_ACCOUNT", "ada");
        using var game = new TestGame { Level = 12, HasDailyReward = true }.Start();
        game.WaitForScreen(DailyRewardPopUp.Name);
        // Claimed as a guest; the claim must go along into the account at the sign-in that
        // follows.
        game.PressWhenReady("Claim");
        game.RunUntil(() => game.CanPress("Settings"));
        game.SignInToFriends();
        var player = game.Get<IUserInfo>().UserId;
        game.Settle();

        game.Level = 2;
        game.SwitchTo("second");
        SignInTo(player, game);
        // The second device has never paid a reward itself; it refuses only because of the claim
        // made on the first.
        Assert.Equal((11, false), (PlayerData.Progress, game.Get<IDailyRewardService>().IsEligibleToGetReward()));
        game.Skip(TimeSpan.FromDays(1));
        Assert.True(game.Get<IDailyRewardService>().IsEligibleToGetReward());

        // What a guest has taken on the device before is not the account's.
        game.Level = 12;
        game.SwitchTo("third");
        game.PressWhenReady("Claim");
        game.RunUntil(() => game.CanPress("Settings"));
        SignInTo(player, game);
        // The guest's claim on this device must not use up the account's reward, so the pop-up
        // comes again after signing in.
        game.WaitForScreen(DailyRewardPopUp.Name);
    }

    /// <summary>
    /// Signs in through the menu and waits until the game has come up again as that player. The id
    /// is only what it waits for; which account is reached depends on ORAVINE_ACCOUNT, so the two
    /// must match. If the player is already the current one, the wait ends at once and proves
    /// nothing.
    /// </summary>
    private static void SignInTo(string? player, TestGame game)
    {
        game.PressWhenReady("Settings");
        game.PressWhenReady("SIGN_IN_WITH");
        game.RunUntil(() => game.Get<IUserInfo>().UserId == player);
        game.RunUntilFirstScreen();
        game.Settle();
    }
}
