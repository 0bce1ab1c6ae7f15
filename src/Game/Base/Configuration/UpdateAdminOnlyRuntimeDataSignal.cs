using Oravine.Game.Base.Common;

namespace Oravine.Game.Base.Configuration;

/// <summary>The game's own configuration was applied; none when it could not be read.</summary>
public sealed class UpdateAdminOnlyRuntimeDataSignal : Signal<GameConfig?>;
