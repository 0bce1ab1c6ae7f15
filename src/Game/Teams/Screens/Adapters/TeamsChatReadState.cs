using Newtonsoft.Json;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Teams.Service.Chat;

namespace Oravine.Game.Teams.Screens.Adapters;

/// <summary>The read mark lies in the player's data, the seen requests to join in the preferences.</summary>
public sealed class TeamsChatReadState : ITeamsChatReadState
{
    public string[] GetReadJoinRequests(string userId, string teamId)
    {
        try
        {
            return Json.Read<string[]>(Preferences.Current.GetText(Key(userId, teamId), "[]")) ?? [];
        }
        catch (JsonException)
        {
            return [];
        }
    }

    public void SetReadJoinRequests(string userId, string teamId, string[] requestIds)
    {
        Preferences.Current.Set(Key(userId, teamId), Json.Write(requestIds));
        Preferences.Current.Flush();
    }

    public int GetReadOffset(string userId, string teamId) => PlayerData.GetTeamsChatReadOffset(userId, teamId);

    public void SetReadOffset(string userId, string teamId, int offset) => PlayerData.SetTeamsChatReadOffset(userId, teamId, offset);

    private static string Key(string userId, string teamId) => $"Teams.SeenJoinRequests.{userId}.{teamId}";
}
