using Oravine.Game.Base.Common;

namespace Oravine.Game.Base.Configuration;

/// <summary>The backend's document was applied.</summary>
public sealed class UpdateAdminOnlyRuntimeDataSignal : Signal<GameConfig>;
