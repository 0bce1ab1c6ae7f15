using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Base.Network.SocialLogin;

public sealed class AuthStateDataModel : DataModel
{
    public string? Token;
    public string? UserId;

    /// <summary>0 while the player is signed in nowhere.</summary>
    public AuthProviders Provider;

    // Older documents have it, and it must survive.
    public List<string> FbPermissionList = [];
}

/// <summary>With whom the player is signed in, and the token for the backend.</summary>
public sealed class AuthStateData : BaseData<AuthStateDataModel, AuthStateData>
{
    protected override bool HoldsSecrets => true;
}
