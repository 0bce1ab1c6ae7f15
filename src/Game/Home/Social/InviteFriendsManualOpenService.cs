using Oravine.Game.Base.Network;
using Oravine.Game.Home.Consent;

namespace Oravine.Game.Home.Social;

/// <summary>Lets a player who asks for it invite friends, with a link to pass on.</summary>
public sealed class InviteFriendsManualOpenService(WebPages pages, IUserInfo userInfo)
{
    /// <summary>False when there is nothing to invite with: no web site, or no known player.</summary>
    public Task<bool> TryShowMainPopupAsync(string impressionSource)
    {
        if (pages.Site.Length == 0 || string.IsNullOrEmpty(userInfo.UserIdHash))
            return Task.FromResult(false);
        NativeShareExtension.ShareWithNative($"{pages.Site}/invite?from={Uri.EscapeDataString(userInfo.UserIdHash)}", $"{Text.Of("INVITE_FRIENDS_MESSAGE")}");
        return Task.FromResult(true);
    }
}
