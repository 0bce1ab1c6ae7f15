using Newtonsoft.Json;
using Oravine.Game.Base.Common;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Home.Social.InviteFriends.Data;

/// <summary>What this device has shown and paid of the invitations. Its members' names are stored.</summary>
public sealed class InviteFriendsLocalModelData
{
    public int CurrentPoints;
    public List<string>? ClaimedFacebookConnections;
    public List<string>? ClaimedPendingInvitees;
    public bool IsChallengeRewardsClaimed;
}

/// <summary>Keeps that record in the preferences, under the permanent event's id. Each change is on the disk at once.</summary>
public sealed class InviteFriendsLocalModel : ILiveOpModel
{
    private InviteFriendsLocalModelData _data = new();
    private string _id = "";

    public void Load(string id)
    {
        _id = id;
        _data = Preferences.Current.Has(id) ? JsonConvert.DeserializeObject<InviteFriendsLocalModelData>(Preferences.Current.GetText(id)) ?? new() : new();
    }

    public void Save()
    {
        Preferences.Current.Set(_id, JsonConvert.SerializeObject(_data));
        Preferences.Current.Flush();
    }

    /// <summary>Removes what is stored; the loaded record stays.</summary>
    public void ClearData() => Preferences.Current.Delete(_id);

    public int GetCachedPoints() => _data.CurrentPoints;

    public void SetCurrentPoints(int points)
    {
        _data.CurrentPoints = points;
        Save();
    }

    public List<string> GetClaimedFacebookFriendConnections() => _data.ClaimedFacebookConnections ?? [];

    public List<string> GetClaimedPendingInvitees() => _data.ClaimedPendingInvitees ?? [];

    public void AddFacebookFriendConnection(IEnumerable<string> ids)
    {
        (_data.ClaimedFacebookConnections ??= []).AddRange(ids);
        Save();
    }

    public void AddPendingInviteeConnection(IEnumerable<string> ids)
    {
        (_data.ClaimedPendingInvitees ??= []).AddRange(ids);
        Save();
    }

    public void RemoveConnection(string id)
    {
        _data.ClaimedFacebookConnections?.Remove(id);
        Save();
    }

    public void RemovePendingInvitees(string id)
    {
        _data.ClaimedPendingInvitees?.Remove(id);
        Save();
    }

    public bool GetChallengeRewardsClaimed() => _data.IsChallengeRewardsClaimed;

    public void SetChallengeRewardsClaimed(bool value)
    {
        _data.IsChallengeRewardsClaimed = value;
        Save();
    }

    public void TriggerStateRefresh() => SignalBus.Get<OnInviteFriendsStateDataChanged>().Invoke();
}
