using Oravine.Game.Base.Common;

namespace Oravine.Game.Base.Network.SocialLogin;

/// <summary>Something that was done about a sign-in.</summary>
/// <param name="Location">Who asked for it.</param>
/// <param name="Action">"login", "logout", "refresh" or a step of the provider's own.</param>
/// <param name="DurationMs">-1 when nobody measured it.</param>
public sealed record AuthReportArgs(string Location, string Provider, string Action, bool IsSuccess, long DurationMs = -1);

public sealed class AuthLoginActionSignal : Signal<AuthReportArgs>;

public sealed class AuthLogoutActionSignal : Signal<AuthReportArgs>;

/// <summary>Asks for a sign-out; the text says who asks.</summary>
public sealed class AuthButtonLogoutSignal : Signal<AuthProviders, string>;

/// <summary>A sign-in or sign-out is over, and whether it succeeded. None comes when the game starts over instead.</summary>
public sealed class AuthButtonCompletedSignal : Signal<AuthProviders, bool>;

/// <summary>Nobody raises it: <see cref="AuthLoginActionSignal"/> tells of a sign-in.</summary>
public sealed class SocialLoggedInSuccessfullySignal : Signal;
