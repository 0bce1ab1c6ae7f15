using Newtonsoft.Json.Linq;
using Oravine.Game.Play.Levels.Attempts;

namespace Oravine.Game.Home.Social.InviteFriends.Backend;

/// <summary>Tells the backend with each win which level the player must pass for the friend who has invited them.</summary>
public sealed class InviteFriendsGoalLevelProvider : ILevelWinPayloadGenerator
{
    private int? _goalLevel;

    public string Source => "invite";

    /// <summary>The first value holds until the game ends.</summary>
    public void SetGoalLevel(int level) => _goalLevel ??= level;

    public int? GetGoalLevel() => _goalLevel;

    public JToken? GeneratePayload() => _goalLevel is { } level ? new JObject { ["goalLevel"] = level } : null;
}
