using Oravine.Game.Base.Common;

namespace Oravine.Game.Base.Network;

/// <summary>With whom a player can have an account. The numbers are those of the backend.</summary>
public enum AuthProviders
{
    Apple = 100,
    GooglePlay = 101,
    Facebook = 200,
}

/// <summary>Asks for a sign-in with a provider; the text says who asks.</summary>
public sealed class AuthButtonLoginSignal : Signal<AuthProviders, string>;
