using Oravine.Game.Base.Analytics.Sinks.Outside;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Common.Cosmetics;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Home.Profile;
using Oravine.Game.Home.Profile.Editing;
using Oravine.Game.Interface.Screens.Messages;

namespace Oravine.Game.Tests.Home;

public sealed class ProfileEditorTests : IDisposable
{
    private const string LockedFrame = "avatar.frame.berry";

    private readonly TestGame _game = new() { Level = 12 };

    private IPlayerCredentialsService Credentials => _game.Get<IPlayerCredentialsService>();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Without_any_list_there_are_the_numbered_faces_and_each_save_is_reported()
    {
        _game.Backend.Edit("game-config", config => config.Remove("avatarCosmetics"));
        _game.Start().Get<CosmeticAssetResolver>().Dispose();
        Open();
        Assert.Equal([0, 1, 12], new[] { "PROFILE_FRAMES", "PROFILE_BADGES", "PROFILE_FACES" }.Select(TilesOf));
        _game.Press("legacy.avatar.7");
        Save("Ada");
        var stored = LiveEventCredentialsData.Instance.model;
        Assert.Equal((true, 7, "legacy.avatar.7"), (stored.entered, stored.iconId, stored.AvatarIconId));

        Open();
        Save("Bea");
        _game.SendReports();
        Assert.Equal(
            ["Ada 7 legacy.frame.normal  user create", "Bea 7 legacy.frame.normal  user update"],
            _game.Events("social_profile_update").Select(e => $"{e["name"]} {e["avatar_id"]} {e["frame_id"]} {e["badge_id"]} {e["source"]} {e["type"]}"));
        Assert.Equal(7L, Stat("OnIconEdited")["iconId"]);
        Assert.Equal(2, _game.Metrics("social_profile").Count);

        int TilesOf(string tab)
        {
            _game.Press(tab);
            _game.Run(0.2);
            return Stage.FindAll<GoldenTournamentIconDisplayer>().Count(tile => tile.IsActive);
        }
    }

    [Fact]
    public void A_forbidden_word_is_refused_but_not_a_name_that_holds_it()
    {
        _game.Start();
        var warnings = new List<string>();
        using var listening = new Subscriptions().On(SignalBus.Get<WarningSignal>(), warning => warnings.Add(warning.translationKey));
        Open();
        Save("");
        Save("CRAP");
        Assert.Equal(["ENTER_CREDENTIALS_NOT_VALID_NAME", "profanity_name_profile"], warnings);
        Assert.False(Credentials.IsEntered());
        Save("scrappy");
        Assert.Equal("scrappy", Credentials.GetPlayerName());
    }

    [Fact]
    public void An_opener_hears_either_of_the_save_or_of_the_close()
    {
        var heard = new List<string>();
        _game.Start();
        foreach (var round in new[] { "first", "second" })
        {
            _game.Screens.OpenScreen(EnterCredentialsPopUp.Name, new EnterCredentialsPopUpArguments(() => heard.Add($"{round} saved"), false, () => heard.Add($"{round} closed")));
            _game.Run(1);
            if (round == "first")
                _game.Press("Close");
            else
                Save("Ada");
        }

        Assert.Equal(["first closed", "second saved"], heard);
    }

    [Fact]
    public void The_locked_frame_is_won_as_a_reward_and_only_then_can_be_worn()
    {
        _game.Start();
        Open();
        _game.Press("PROFILE_FRAMES");
        _game.PressWhenReady(LockedFrame);
        Save("Ada");
        Assert.Equal("avatar.frame.plain", Credentials.Cosmetics.GetSelectedId(CosmeticType.AvatarFrame));

        Reward();
        _game.PressWhenReady("CONTINUE");
        _game.Run(2);
        Open();
        _game.Press("PROFILE_FRAMES");
        _game.Run(0.5);
        Assert.True(_game.IsVisible("Sparkle"));
        _game.Press("avatar.frame.leaf");
        Assert.False(_game.IsVisible("Sparkle"));

        Reward();
        Assert.Equal(LockedFrame, Stat("CosmeticDuplicateReward")["itemId"]);

        static void Reward() => SignalBus.Get<DynamicRewardProcessingSignal>().Invoke(new(LockedFrame, 1, InventoryUpdateReason.Unknown, null, null));
    }

    [Fact]
    public void A_picked_frame_that_is_lost_before_it_was_saved_keeps_no_name_from_being_saved()
    {
        _game.Start();
        var owned = LiveEventCredentialsData.Instance.model.cosmetics!.ownedCosmeticIds!;
        owned.Add(LockedFrame);
        Open();
        _game.Press("PROFILE_FRAMES");
        _game.PressWhenReady(LockedFrame);
        owned.Remove(LockedFrame);
        Save("Ada");
        _game.Press("SAVE");
        Assert.Equal(("Ada", "avatar.frame.plain"), (Credentials.GetPlayerName(), Credentials.Cosmetics.GetSelectedId(CosmeticType.AvatarFrame)));
    }

    [Fact]
    public void Signing_in_brings_the_networks_name_and_picture_into_an_empty_profile()
    {
        _game.Start();
        Open();
        _game.Press("SIGN_IN_WITH");
        _game.RunUntil(() => _game.IsVisible(LegacyCosmetics.Facebook));
        _game.Run(1);
        Assert.Equal(("Sunny Sample", PlayerAvatarTypes.SocialMediaAvatar), (NameField.Text, Credentials.GetAvatarType()));
        Assert.Equal((true, false), (_game.IsVisible(LegacyCosmetics.Facebook), _game.IsVisible("SIGN_IN_WITH")));

        _game.SendReports();
        Assert.Equal("facebook_login", (string?)_game.Events("feature_popup_clicked").Single()["button_type"]);
        Assert.Contains(_game.Metrics("client_popup_show"), line => line.Contains("ImageUrl"));
    }

    private InputField NameField => (InputField)_game.Find("NameField")!;

    private IReadOnlyDictionary<string, object?> Stat(string name) => _game.Get<StandInMobileAnalytics>().Reports.Single(report => report.Name == name).Parameters;

    private void Open()
    {
        ProfileEditOpener.Open();
        _game.WaitForScreen(EnterCredentialsPopUp.Name);
    }

    private void Save(string name)
    {
        NameField.Text = "";
        _game.Press("Edit name");
        _game.Type(name);
        _game.PressWhenReady("SAVE");
        _game.Run(0.5);
    }
}
