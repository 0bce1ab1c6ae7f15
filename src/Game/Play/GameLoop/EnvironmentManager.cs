using Oravine.Game.Base.Network;
using Oravine.Game.Play.GameLoop.Changers;

namespace Oravine.Game.Play.GameLoop;

/// <summary>Leads from the lobby into levels and back, through a curtain unless the configuration does without one.</summary>
public sealed class EnvironmentManager(
    EnvironmentGameStateChangerWithCurtain withCurtain, EnvironmentGameStateChangerImmediate immediate, IConfigDefaultsService toggles)
{
    private EnvironmentGameStateChanger Changer => toggles.GetToggle("should_skip_curtain", false) ? immediate : withCurtain;

    public Task EnterLevel(LevelEntranceDetails details) => Changer.EnterLevel(details);

    public Task ReturnToLobby() => Changer.ReturnToLobby();

    /// <summary>Never with a curtain: at the very start, and from one level to the next.</summary>
    public void EnterLevelNow(LevelEntranceDetails details) => immediate.EnterLevel(details).Forget();

    /// <summary>Never with a curtain: at the very start.</summary>
    public void ReturnToLobbyNow() => immediate.ReturnToLobby().Forget();

    /// <summary>Another try at the level that was just lost.</summary>
    public void RestartLevel() => immediate.RestartLevel();
}
