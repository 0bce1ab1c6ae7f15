using Newtonsoft.Json;
using Oravine.Game.Base.Common.Cosmetics;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Assets;

namespace Oravine.Game.Tests.Base.Common;

public sealed class CosmeticsTests
{
    [Fact]
    public void Configured_items_come_before_those_of_the_game()
    {
        var configured = JsonConvert.DeserializeObject<CosmeticsConfig>(
            """{"items":[null,{"id":"","type":1,"isDefault":true},{"id":"a","type":1,"isFree":true},{"id":"b","type":0,"isDefault":true}]}""");
        var bank = new AvatarAssetsBank(new("a", CosmeticType.AvatarIcon, "A"), new("c", CosmeticType.AvatarFrame, "C"), new("d", CosmeticType.AvatarFrame, ""));
        ICosmeticsConfig config = new CosmeticsConfigWithDefaults(() => configured, bank.GetItems);

        Assert.Equal(["a", "b", "c"], config.Items.Select(item => item.Id));
        Assert.True(config.TryGetItem("a", out var item) && item.Type == CosmeticType.AvatarFrame && item.IsVisibleWhenLocked);
        Assert.False(config.TryGetItem("", out _));
        Assert.Null(config.GetDefaultItemId(CosmeticType.AvatarFrame));
        Assert.Equal("b", config.GetDefaultItemId(CosmeticType.AvatarIcon));
        Assert.True(((ICosmeticsConfig)configured!).TryGetItem("b", out _));
        Assert.Equal((true, "C"), (bank.TryGetPrefab("c", out var prefab), prefab));
    }

    [Fact]
    public void The_game_has_everything_that_its_bank_names()
    {
        var bank = SettingsFile.Load<AvatarAssetsBank>(AvatarAssetsBank.Address);
        Assert.All(bank.GetItems(), item => Assert.True(bank.TryGetPrefab(item.id, out var template) && Templates.Has(template), item.id));
        Assert.True(bank.TryGetPrefab(LegacyCosmetics.Frame(1), out _) && bank.TryGetPrefab(LegacyCosmetics.Frame(2), out _));
        Assert.All(Enumerable.Range(0, 12), icon => Assert.True(Pictures.Has(((ResourceAsset)new PlayerIconService().GetPlayerAvatarAsset(icon)).ResourcesPath)));
    }

    [Theory]
    [InlineData("avatar.icon.11", true, 11)]
    [InlineData("legacy.avatar.0", true, 0)]
    [InlineData("avatar.icon.12", false, 12)]
    [InlineData("legacy.avatar.facebook", false, 0)]
    [InlineData(null, false, 0)]
    public void Numbered_icons(string? id, bool isIcon, int number)
    {
        Assert.Equal(isIcon, LegacyCosmetics.TryGetIcon(id, out var icon));
        Assert.Equal(number, icon);
    }

    [Fact]
    public void Old_frames_get_their_present_ids()
    {
        var state = new PlayerCosmeticState { ownedCosmeticIds = ["legacy.frame.pass"], selectedAvatarFrameId = "legacy.frame.premium" };

        Assert.True(LegacyCosmetics.MigrateFrameIds(state));
        Assert.Equal(["avatar.frame.pass"], state.ownedCosmeticIds);
        Assert.Equal("avatar.frame.premium", state.selectedAvatarFrameId);
        Assert.False(LegacyCosmetics.MigrateFrameIds(state));

        LegacyCosmetics.UpdateFrameSelection(state, 0);
        Assert.Equal("legacy.frame.normal", state.selectedAvatarFrameId);
        state.selectedAvatarFrameId = "star";
        LegacyCosmetics.UpdateFrameSelection(state, 0);
        Assert.Equal("star", state.selectedAvatarFrameId);
    }

    [Fact]
    public void A_new_item_shows_only_once_it_was_presented()
    {
        var changes = 0;
        var presentation = new CosmeticRewardPresentation();
        presentation.Changed += () => changes++;
        presentation.Hold(CosmeticType.AvatarFrame, "a", "p");
        presentation.Hold(CosmeticType.AvatarFrame, "b", "a");

        Assert.Equal("p", presentation.GetDisplayId(CosmeticType.AvatarFrame, "b"));
        Assert.Equal("x", presentation.GetDisplayId(CosmeticType.AvatarFrame, "x"));
        presentation.Complete("b");
        presentation.Complete("b");
        Assert.Equal("b", presentation.GetDisplayId(CosmeticType.AvatarFrame, "b"));
        Assert.Equal(1, changes);
    }
}
