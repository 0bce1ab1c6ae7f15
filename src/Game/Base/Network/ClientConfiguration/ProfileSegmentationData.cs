using Newtonsoft.Json;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Base.Network.ClientConfiguration;

/// <summary>What the backend goes by when it chooses a configuration for the player.</summary>
public sealed class ProfileSegmentationData
{
    public long Progress { get; set; }

    /// <summary>How many sessions the player has begun.</summary>
    [JsonProperty("attemptNumeric")]
    public long Attempt { get; set; }

    public long Coins { get; set; }

    [JsonProperty("life")]
    public int Lives { get; set; }

    [JsonProperty("superUndo")]
    public int SuperUndoAmount { get; set; }

    [JsonProperty("undo")]
    public int UndoAmount { get; set; }

    [JsonProperty("shuffle")]
    public int ShuffleAmount { get; set; }

    [JsonProperty("magnet")]
    public int MagnetAmount { get; set; }

    public string? AdvertisingId { get; set; }

    public string? DeviceLanguage { get; set; }

    public string? AppLanguage { get; set; }

    [JsonProperty("isInOv")]
    public bool IsInQiroMasters { get; set; }

    [JsonProperty("everInOv")]
    public bool HasEverBeenInQiroMasters { get; set; }

    // The backend still expects these three of an event that is gone.
    public string? JourneyId => null;

    [JsonProperty("collectableId")]
    public int CurrentCollectableId => 0;

    [JsonProperty("collectableCount")]
    public int AmountOfCollectedCollectables => 0;

    [JsonProperty("fbId", NullValueHandling = NullValueHandling.Ignore)]
    public string? FacebookId { get; set; }

    [JsonProperty("appleId", NullValueHandling = NullValueHandling.Ignore)]
    public string? AppleId { get; set; }

    public bool FirstSession { get; set; }

    public string? AfStatus { get; set; }

    public string? MediaSource { get; set; }

    public string? CampaignName { get; set; }

    public string? CampaignId { get; set; }
}

/// <summary>Fills in what one area knows of the player. Classes that do so are found by themselves.</summary>
public interface IProfileSegmentationDataProvider
{
    void UpdateSegmentationObject(ProfileSegmentationData data);
}

public sealed class ConfigurationRequestPayload
{
    [JsonProperty("segmentationPayload")]
    public ProfileSegmentationData SegmentationData { get; } = new();

    /// <summary>Asks all providers; one that fails leaves its part empty.</summary>
    public static ConfigurationRequestPayload Build(Container container, ILogger logger)
    {
        var payload = new ConfigurationRequestPayload();
        foreach (var type in ReflectionUtility.GetImplementingTypes(typeof(IProfileSegmentationDataProvider)))
        {
            try
            {
                ((IProfileSegmentationDataProvider)container.Create(type)).UpdateSegmentationObject(payload.SegmentationData);
            }
            catch (Exception e)
            {
                logger.Error($"Could not update segmentation object by using type {type.FullName}. Exception:\n{e.Message}");
            }
        }

        return payload;
    }
}
