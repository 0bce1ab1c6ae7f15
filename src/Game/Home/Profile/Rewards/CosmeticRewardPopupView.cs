/*
 * Builds and shows the shared pop-up for a new cosmetic. Initialize must come before ShowAsync,
 * which needs the item to find its picture. The picture is loaded before the entrance starts, so
 * the pop-up does not come in with an empty frame while it loads.
 */
using Oravine.Game.Base.Common.Cosmetics;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Interface.Widgets;
using Oravine.Game.Interface.Widgets.Avatars;

namespace Oravine.Game.Home.Profile.Rewards;

/// <summary>Something new to wear.</summary>
public sealed class CosmeticRewardPopupView(AsyncImage itemHolder, Label message) : PopupViewBase, IPopupDataInitializable<ICosmeticItemConfig>
{
    public const string Asset = "Popups/CosmeticReward";
    /// <summary>
    /// CosmeticFlight gives its flying piece this size too, and starts it at full scale, so the two
    /// match.
    /// </summary>
    public const float ItemSize = 340;

    private ICosmeticsService _cosmetics = null!;
    private ICosmeticItemConfig _item = null!;

    [Inject]
    public void Inject(ICosmeticsService cosmetics) => _cosmetics = cosmetics;

    public void Initialize(ICosmeticItemConfig data)
    {
        _item = data;
        // Types other than icon and frame get the badge text, so a new type needs its own case
        // here.
        message.Text = Text.Of(data.Type switch
        {
            CosmeticType.AvatarIcon => "NEW_FACE_TEXT",
            CosmeticType.AvatarFrame => "NEW_FRAME_TEXT",
            _ => "NEW_BADGE_TEXT",
        });
    }

    public override async Task ShowAsync()
    {
        // Without an asset the pop-up still appears, with its text but no item picture.
        if (_cosmetics.GetAsset(_item.Id) is { } asset)
            await CosmeticAvatarView.For(itemHolder).ShowItemAsync(asset, _item.Type);
        // The pop-up may have been destroyed while the picture loaded.
        if (!IsDestroyed)
            await base.ShowAsync();
    }

    [Template(Asset)]
    private static SceneObject Build()
    {
        var item = new AsyncImage("Item") { Size = new(ItemSize) };
        var message = MessageLayout.Message();
        var view = new CosmeticRewardPopupView(item, message);
        return MessageLayout.Build(view, "CosmeticReward", Text.Of("NEW_COSMETIC_TITLE"), view.Close,
            new PrizeShowcase(height: 500) { Content = [item] }, message, new BigButton(Text.Of("CONTINUE"), view.Close));
    }
}
