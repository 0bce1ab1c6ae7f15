using Oravine.Game.Base.Common;
using Oravine.Game.Base.Common.Cosmetics;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Home.Lobby.Menu;
using Oravine.Game.Home.Profile;
using Oravine.Game.Home.Profile.Editing;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.Levels;

namespace Oravine.Game.Tests.Home;

public sealed class ProfileTests : IDisposable
{
    private readonly TestPerks _perks = new();
    private readonly TestGame _game;

    public ProfileTests() => _game = new TestGame { Level = 2, Toggles = { ["vi_profile_popup"] = false }, Bind = _perks.BindTo }.Start();

    private static LiveEventCredentialsDataModel Stored => LiveEventCredentialsData.Instance.model;

    private IPlayerCredentialsService Credentials => _game.Get<IPlayerCredentialsService>();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_player_chooses_a_name_and_a_face_in_the_lobby_and_finds_them_again_after_a_restart()
    {
        var screens = OpenLobby();
        _game.Press("Profile");
        _game.Run(0.5);
        Assert.True(screens.IsScreenActive(EnterCredentialsPopUp.Name));
        _game.Press("SAVE");
        Assert.False(Credentials.IsEntered());

        _game.Press("NameField");
        _game.Type("Wren\u202Egnp\t");
        _game.Press("legacy.avatar.7");
        _game.Press("PROFILE_FRAMES");
        _game.Press("avatar.frame.pass");
        _game.Press("avatar.frame.leaf");
        _game.Press("SAVE");
        _game.Run(0.5);
        Assert.False(screens.IsScreenActive(EnterCredentialsPopUp.Name));

        BaseData.Forget();
        Assert.Equal(("Wrengnp", 7, true), (Credentials.GetPlayerName(), Credentials.GetPlayerIconId(), Credentials.IsEntered()));
        Assert.Equal("avatar.frame.leaf", Credentials.Cosmetics.GetSelectedId(CosmeticType.AvatarFrame));
    }

    [Fact]
    public void An_edit_can_be_saved_only_while_it_changes_something()
    {
        Credentials.UpdateCredentials("Wren", new Dictionary<CosmeticType, string> { [CosmeticType.AvatarFrame] = "avatar.frame.plain" });
        OpenLobby();
        ProfileEditOpener.Open();
        _game.Run(0.5);
        Assert.False(CanSave());
        _game.Press("legacy.avatar.3");
        Assert.True(CanSave());
        _game.Press("legacy.avatar.0");
        Assert.False(CanSave());

        _game.Press("NameField");
        _game.Type("!");
        Assert.True(CanSave());
        _game.Press("Close");
        Assert.Equal("Wren", Credentials.GetPlayerName());

        bool CanSave() => ((Engine.Interface.Button)_game.Find("SAVE")!).IsInteractable;
    }

    [Theory]
    [InlineData("Tess", "Tess")]
    [InlineData("a\u0000b\r\nc\u2028\tд", "abcд")]
    [InlineData("\u202Eevil\u2066\u200F\uFEFF", "evil")]
    [InlineData("عمر", "عمر")]
    [InlineData("👩‍👧 Mia", "👩‍👧 Mia")]
    [InlineData("👩🏽‍❤️‍💋‍👨🏿", "👩🏽‍❤️‍💋‍👨🏿")]
    [InlineData("🏴󠁧󠁢󠁳󠁣󠁴󠁿 Isla", "🏴󠁧󠁢󠁳󠁣󠁴󠁿 Isla")]
    [InlineData("Z\u0301\u0301\u0301\u0301\u0301\u0301\u0301\u0301\u0301\u0301\u0301\u0301\u0301\u0301oe", "oe")]
    [InlineData("12345678901234567", "1234567890123456")]
    [InlineData("\uFFFDx", "x")]
    [InlineData("\u200D\u200C\u3164", "")]
    [InlineData(" \u3000 ", "")]
    [InlineData(" \uFE0F", "")]
    [InlineData(null, "")]
    public void A_name_holds_nothing_that_harms_its_surroundings(string? name, string clean)
    {
        Assert.Equal(clean, PlayerName.Clean(name));
        Credentials.UpdateSocialProfile(name, null);
        Assert.Equal(clean, Credentials.GetPlayerName());
    }

    [Fact]
    public void A_reward_is_granted_once_and_worn_at_once_unless_a_pass_frame_is()
    {
        var cosmetics = Credentials.Cosmetics;
        Assert.False(cosmetics.TryGrant("coins", "1", null));
        Assert.True(cosmetics.TryGrant("avatar.badge.crown", "1", null));
        Assert.False(cosmetics.TryGrant("avatar.badge.crown", "1", null));
        Assert.Equal("avatar.badge.crown", cosmetics.GetSelectedId(CosmeticType.AvatarBadge));

        Credentials.SetPlayerFrameIndex(1);
        Assert.True(cosmetics.TryGrant("avatar.frame.leaf", null, null));
        Assert.Equal("avatar.frame.pass", cosmetics.GetDisplayId(CosmeticType.AvatarFrame, cosmetics.GetSelectedId(CosmeticType.AvatarFrame)));
        Credentials.SetPlayerFrameIndex(0);
        Assert.Equal("avatar.frame.plain", cosmetics.GetDisplayId(CosmeticType.AvatarFrame, cosmetics.GetSelectedId(CosmeticType.AvatarFrame)));
        Assert.False(cosmetics.CanSelect(CosmeticType.AvatarFrame, "legacy.frame.pass"));
    }

    [Fact]
    public void A_new_badge_is_presented_in_the_lobby_before_the_players_picture_wears_it()
    {
        OpenLobby();
        var presentation = _game.Get<CosmeticRewardPresentation>();
        SignalBus.Get<OnProfileFetchedSignal>().Invoke();
        _game.Get<IActionSequencerService>().ChangeSequenceKind(SequenceKind.Level);
        SignalBus.Get<DynamicRewardProcessingSignal>().Invoke(new("avatar.badge.crown", 1, InventoryUpdateReason.Unknown, null, null));
        _game.Run(1);
        Assert.Equal(("", false), (Worn(), _game.IsVisible("CosmeticReward")));
        _game.Get<IActionSequencerService>().ChangeSequenceKind(SequenceKind.Lobby);
        _game.Run(1);
        Assert.Equal("", Worn());
        _game.Press("CONTINUE");
        _game.Run(2);
        Assert.Equal("avatar.badge.crown", Worn());

        string? Worn() => presentation.GetDisplayId(CosmeticType.AvatarBadge, Credentials.Cosmetics.GetSelectedId(CosmeticType.AvatarBadge));
    }

    [Fact]
    public void A_new_name_is_told_to_whatever_shows_it()
    {
        string? shown = null;
        void Show() => shown = Stored.name;
        SignalBus.Get<PlayerCosmeticsChangedSignal>().Subscribe(Show);
        Credentials.UpdateCredentials("Wren", new Dictionary<CosmeticType, string>());
        SignalBus.Get<PlayerCosmeticsChangedSignal>().Unsubscribe(Show);
        Assert.Equal("Wren", shown);
    }

    [Fact]
    public void A_golden_name_is_there_as_long_as_it_is_earned()
    {
        Assert.Equal((false, false), (Credentials.SetGoldenName(true), Credentials.UseGoldenName));
        OpenLobby();
        ProfileEditOpener.Open();
        _game.Run(0.5);
        _game.Press("PROFILE_NAME_STYLE");
        _game.Press("Golden name");
        _perks.Add("goldenFrameAndName");
        Assert.True(Credentials.UseGoldenName);
        _game.Press("Regular name");
        _game.Press("NameField");
        _game.Type("Wren");
        _game.Press("SAVE");
        Assert.False(Credentials.UseGoldenName);
        Assert.Equal("avatar.frame.pass", Credentials.Cosmetics.OwnedCosmeticIds.Single());
    }

    /// <summary>The first fetched save was made before there were cosmetics, the second knows them.</summary>
    [Theory]
    [InlineData("""{"name":"Cloud\u202E","iconId":4,"useGoldenName":false}""", "legacy.avatar.4", "local", "avatar.badge.flame")]
    [InlineData("""{"name":"Cloud","iconId":4,"Cosmetics":{"selectedAvatarIconId":"fox","ownedCosmeticIds":["remote"],"selectedAvatarBadgeId":""}}""", "fox", "remote", "")]
    public void A_cloud_save_takes_nothing_away_that_it_does_not_know(string document, string icon, string owned, string badge)
    {
        Stored.cosmetics = new() { ownedCosmeticIds = ["local"], processedRewardIds = ["1:1x"], selectedAvatarIconId = "legacy.avatar.2", selectedAvatarBadgeId = "avatar.badge.flame" };
        LiveEventCredentialsData.Instance.SaveRemoteData(document, RemoteDataContractResolver.Settings);
        Assert.Equal(("Cloud", 4, true), (Stored.name, Stored.iconId, Stored.useGoldenName));
        Assert.Equal((icon, badge), (Stored.cosmetics!.selectedAvatarIconId, Stored.cosmetics.selectedAvatarBadgeId));
        Assert.Equal([owned], Stored.cosmetics.ownedCosmeticIds!);
        Assert.Equal(["1:1x"], Stored.cosmetics.processedRewardIds!);
    }

    [Fact]
    public void A_profile_shows_what_the_player_has_achieved_and_leads_to_its_editor()
    {
        foreach (var tries in new[] { 1, 1, 1, 2, 1 })
        {
            for (var i = 0; i < tries; i++)
                LevelOptionsData.IncreaseLevelAttemptNumber();
            var streak = _game.Get<IGeneralLevelWinStreakService>();
            if (tries > 1)
                streak.ResetProgress();
            streak.IncrementStep();
            LevelOptionsData.ResetLevelAttemptNumber();
            _game.Get<ILevelResultService>().OnLevelResult(LevelKind.Normal, LevelResultKind.Win);
            SignalBus.Get<LevelConcludedSignal>().Invoke();
        }

        var screens = OpenLobby();
        _game.Get<IConfigDefaultsService>().Init(new Dictionary<string, bool> { ["vi_profile_popup"] = true }, null);
        _game.Press("Profile");
        _game.Run(1);
        Assert.Equal(("Player", "3", "4"), (_game.Text("PlayerName"), _game.Text("maxWinStreak"), _game.Text("firstTryWins")));
        _game.Press("EDIT_PROFILE");
        _game.Run(1);
        Assert.True(screens.IsScreenActive(EnterCredentialsPopUp.Name));
    }

    [Fact]
    public void Another_players_profile_has_nothing_to_edit_and_writes_names_as_they_are()
    {
        OpenLobby();
        var profiles = _game.Get<IProfileDisplayService>();
        profiles.OpenProfilePopup("x", new("Tess"));
        Assert.False(profiles.IsOpen);
        _game.Toggles["vi_profile_popup"] = true;
        _game.Backend.Restart();
        _game.Restart();
        profiles = _game.Get<IProfileDisplayService>();
        profiles.OpenProfilePopup("x", new("<b>Tess\u202E", IconId: 25, Progress: 41));
        _game.Run(1);
        Assert.Equal(("<b>Tess", true), (_game.Text("PlayerName"), _game.IsVisible("Level")));
        Assert.Equal((false, true), (_game.IsVisible("EDIT_PROFILE"), _game.IsVisible("helpsMade")));
    }

    private ScreenManager OpenLobby()
    {
        var screens = UIContainer.Instance!.ScreenManager;
        screens.OpenScreen(MenuManager.LobbyScreen);
        _game.Run(0.5);
        return screens;
    }
}
