using Oravine.Game.Base.Common;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Base.Configuration;

/// <summary>The game's own configuration was applied; none when it could not be read.</summary>
public sealed class UpdateAdminOnlyRuntimeDataSignal : Signal<GameConfig?>;

/// <summary>What the backend sets for the whole game.</summary>
public sealed class GameConfig
{
    public GumbrookGameSettingsConfig? GumbrookGameSettings { get; set; }
}
