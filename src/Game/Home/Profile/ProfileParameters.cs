/*
 * Fills analytics events with the player's identity, one parameter group at a time. The avatar
 * group reads the injected credentials service, while the social groups read shared static data at
 * the moment of the call. Groups without a case leave the event as it was.
 */
using System.Globalization;
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.Parameters;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Network.SocialLogin;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Home.Social;

namespace Oravine.Game.Home.Profile;

/// <summary>Tells events of the player's name, picture and account.</summary>
public sealed class ProfileParameters(IPlayerCredentialsService credentials) : IParameterSource
{
    public void AddParameters(ParameterGroup group, IAnalyticsEvent analyticsEvent)
    {
        switch (group)
        {
            case ParameterGroup.SocialId:
                analyticsEvent.AddParam("fb_id", SocialLoginData.FacebookId);
                break;
            case ParameterGroup.Avatar:
                analyticsEvent.AddParam("avatar_type", credentials.GetAvatarType()).AddParam("avatar_name", credentials.GetPlayerName());
                break;
            case ParameterGroup.SocialData:
                AddSocialData(analyticsEvent);
                break;
        }
    }

    private static void AddSocialData(IAnalyticsEvent analyticsEvent)
    {
        var player = LiveEventCredentialsData.Instance.model;
        // A player who has entered is reported even with an empty name; one who has not is
        // reported only when a name is known.
        if (player.entered || !string.IsNullOrEmpty(player.name))
            analyticsEvent.AddParam("name", player.name);
        // The social picture wins over the chosen icon, but only with an address to load it from.
        // With an empty AvatarUrl, an entered player with iconId 12 is sent as "12", and one who
        // has not entered gets no avatar_id.
        if (player.ShouldUseSocialAvatar && !string.IsNullOrEmpty(player.AvatarUrl))
            analyticsEvent.AddParam("avatar_id", "facebook_avatar");
        else if (player.entered)
            analyticsEvent.AddParam("avatar_id", player.iconId.ToString(CultureInfo.InvariantCulture));
        if (AuthStateData.Instance.model is { Provider: AuthProviders.Facebook, UserId: { Length: > 0 } account })
            analyticsEvent.AddParam("facebook_id", account);
    }
}
