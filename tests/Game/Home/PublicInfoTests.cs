using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Home.Profile;
using Oravine.Game.Home.Profile.Editing;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.LiveOps.GenericPopup;

namespace Oravine.Game.Tests.Home;

public sealed class PublicInfoTests
{
    [Fact]
    public void Requests_open_one_editor_and_only_the_first_save_is_announced()
    {
        using var game = new TestGame { Level = 12 }.Start();
        var (info, sources) = (game.Get<IPlayerUIPublicInfoService>(), new List<string?>());
        using var listening = new Subscriptions().On(SignalBus.Get<OnCredentialsEnteredSignal>(), source => sources.Add(source));
        info.OpenCredentialsPopup("closed", 1);
        game.WaitForScreen(EnterCredentialsPopUp.Name);
        game.Press("Close");
        game.Run(1);
        Assert.False(info.CredentialsIsUpdated);

        info.OpenCredentialsPopup("first", 1);
        info.OpenCredentialsPopup("second", 1);
        game.WaitForScreen(EnterCredentialsPopUp.Name);
        game.Type("Ada");
        game.Press("SAVE");
        game.Run(1);
        Assert.Equal((false, true, "Ada"), (game.Screens.IsScreenActive(EnterCredentialsPopUp.Name), info.CredentialsIsUpdated, info.PlayerUIInfoData.NickName));
        game.Get<IPlayerCredentialsService>().UpdateCredentials("Bea", 2);
        Assert.Equal(["first"], sources);
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(2, 2)]
    public void The_golden_perk_lends_its_frame_to_a_player_who_has_none(int saved, int shown)
    {
        using var game = new TestGame { Level = 12, Bind = new TestPerks("goldenFrameAndName").BindTo }.Start();
        game.Get<IPlayerCredentialsService>().SetPlayerFrameIndex(saved);
        Assert.Equal(shown, game.Get<IPlayerUIPublicInfoService>().PlayerUIInfoData.AvatarFrameIndex);
    }

    [Fact]
    public void An_announcement_of_new_faces_leads_to_the_editor()
    {
        using var game = new TestGame { Level = 12 }.Start();
        game.Finish(game.Get<IPopupService>().ShowAsync(new AddressableAsset("Events/NewAvatarsAnnouncement"), new GenericPopupViewData { Id = "faces", Priority = 10 }));
        game.Press("Got it");
        game.WaitForScreen(EnterCredentialsPopUp.Name);
        Assert.False(game.IsVisible("Announcement"));
    }
}
