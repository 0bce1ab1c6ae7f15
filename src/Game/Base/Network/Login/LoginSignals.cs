using Oravine.Game.Base.Common;

namespace Oravine.Game.Base.Network.Login;

/// <summary>A login was answered: what the backend has saved of the player.</summary>
public sealed class OnProcessLoginResponseSignal : Signal<LoginProgressInfo>;

/// <summary>A login was answered: the name and the picture's address in the social network.</summary>
public sealed class OnSocialDataUpdatedSignal : Signal<string?, string?>;
