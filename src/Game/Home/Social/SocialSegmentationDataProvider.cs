using Oravine.Game.Base.Network.ClientConfiguration;

namespace Oravine.Game.Home.Social;

/// <summary>Tells the backend which accounts are linked to the player, for its choice of a configuration.</summary>
public sealed class SocialSegmentationDataProvider : IProfileSegmentationDataProvider
{
    public void UpdateSegmentationObject(ProfileSegmentationData data)
    {
        data.FacebookId = NullIfEmpty(SocialLoginData.FacebookId);
        data.AppleId = NullIfEmpty(SocialLoginData.AppleId);
    }

    private static string? NullIfEmpty(string id) => string.IsNullOrEmpty(id) ? null : id;
}
