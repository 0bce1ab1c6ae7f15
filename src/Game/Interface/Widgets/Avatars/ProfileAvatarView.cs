using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Kits.Scenarios;

namespace Oravine.Game.Interface.Widgets.Avatars;

/// <summary>A player's picture as it stands in lists and on profiles.</summary>
public class ProfileAvatarView(AsyncImage avatarImage) : Component
{
    private CosmeticAvatarView? _cosmeticView;
    private Task _imageLoad = Task.CompletedTask;

    /// <summary>Ends when the picture and all on it are there, or could not be had.</summary>
    public Task WhenLoaded => Task.WhenAll(_imageLoad, _cosmeticView?.WhenLoaded ?? Task.CompletedTask);

    /// <summary>An avatar in a white border.</summary>
    public static Slot Make(float size, out ProfileAvatarView view)
    {
        ProfileAvatarView made = null!;
        var avatar = Make(size, image => made = new(image));
        view = made;
        return avatar;
    }

    /// <summary>The same for a view of another kind.</summary>
    internal static Slot Make(float size, Func<AsyncImage, Component> makeView)
    {
        var image = new AsyncImage("Picture") { AnchorMin = new(0.088f), AnchorMax = new(0.912f) };
        return new("Avatar") { Size = new(size), Content = [image, new Picture("frames/normal", "WhiteBorder") { Inset = default }, makeView(image)] };
    }

    /// <param name="avatarAsset">The picture of another player; the own one is known.</param>
    /// <param name="frameIndex">The numbered frame of players whose game knows no others.</param>
    public void ShowAvatar(
        IAsset? avatarAsset, int frameIndex, bool isLocalPlayer, string? badgeId = null, string? avatarIconId = null,
        string? avatarFrameId = null, bool deferCosmeticRewards = false)
    {
        _cosmeticView = CosmeticAvatarView.For(avatarImage, (Element)Owner);
        _imageLoad = Task.CompletedTask;
        if (isLocalPlayer)
        {
            _cosmeticView.ShowLocal(includeFrame: true, deferCosmeticRewards);
            return;
        }

        _imageLoad = avatarImage.LoadAsync(avatarAsset);
        _cosmeticView.ShowPublic(avatarIconId, avatarFrameId, badgeId, frameIndex, hasSocialAvatar: avatarAsset is RemoteRawTextureAsset);
    }
}

/// <summary>Also tells whether the player is a friend from the social network.</summary>
public sealed class FacebookProfileAvatarView(AsyncImage avatarImage) : ProfileAvatarView(avatarImage)
{
    public ScenarioBase? ShowFacebookIndicatorScenario { get; set; }

    public ScenarioBase? HideFacebookIndicatorScenario { get; set; }

    public void InitFacebookBadge(IReadOnlyList<string>? relationShipType) =>
        (relationShipType?.Contains("FB") == true ? ShowFacebookIndicatorScenario : HideFacebookIndicatorScenario).ExecuteSafe();
}
