/*
 * Keeps one id per provider in a shared model, which SocialLogin fills after a login and
 * BackendLogin, analytics and segmentation read.
 */
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Home.Social;

public sealed class SocialLoginDataModel : DataModel
{
    public string facebookId = "";
    public string appleId = "";
}

/// <summary>The accounts that are linked to the player; empty where none is.</summary>
public sealed class SocialLoginData : BaseData<SocialLoginDataModel, SocialLoginData>
{
    public static string FacebookId { get => Model.facebookId; set => Set(ref Model.facebookId, value); }

    public static string AppleId { get => Model.appleId; set => Set(ref Model.appleId, value); }

    public static void Set(string providerName, string id)
    {
        // The match is exact and case-sensitive: "Facebook" or an unlisted provider changes
        // neither id, and no error is raised.
        if (providerName == "facebook")
            FacebookId = id;
        else if (providerName == "apple")
            AppleId = id;
    }
}
