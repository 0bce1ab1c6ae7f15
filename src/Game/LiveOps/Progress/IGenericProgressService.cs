using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.LiveOps.Progress;

/// <summary>Knows the running tracks.</summary>
public interface IGenericProgressService
{
    IReadOnlyDictionary<string, GenericProgressData> States { get; }

    bool HasCompletedAllMissions(string id);

    /// <summary>Takes a state that is newer than the one held.</summary>
    void SetData(GenericProgressData? serverState);

    GenericProgressData? GetData(string eventId);
}

/// <summary>Knows the prizes of a track that wait for the player.</summary>
public interface IGenericProgressRewardsService
{
    /// <summary>Grants the mission's prizes before it returns.</summary>
    void ClaimMissionRewards(string eventId, int missionIndex);

    /// <summary>What is in them; null when none wait.</summary>
    IReadOnlyList<IGenericRewardData>? GetMissionRewardsData(string eventId, int missionIndex);

    /// <summary>The indexes of their missions, one for each prize.</summary>
    List<int> GetUnclaimedMissions(string eventId);

    List<GenericRewardsPayloadData> GetMissionRewardsPayloadData(string eventId, int missionIndex);
}

/// <summary>The picture and the words with which a track warns of a loss.</summary>
public sealed record AreYouSureAssets(string descriptionKey, Sprite sprite);

/// <summary>A track's say in the screens before the player gives a level up.</summary>
public interface IGenericProgressAreYouSureController
{
    /// <summary>Whether progress on the track is at stake.</summary>
    bool ShouldDisplay();

    /// <summary>None until they are loaded.</summary>
    AreYouSureAssets? GetAreYouSureAssets();

    /// <summary>The warning is shown.</summary>
    void Activate();

    void LoadAsset();

    void Deinitialize();
}
