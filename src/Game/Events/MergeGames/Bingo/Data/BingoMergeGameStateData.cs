using System.Diagnostics.CodeAnalysis;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Events.MergeGames.Data;

namespace Oravine.Game.Events.MergeGames.Bingo.Data;

/// <summary>How far the player has come in a bingo merge event. It is stored whole with each filled cell.</summary>
public sealed class BingoMergeGameStateData : MergeChainGameStateData
{
    /// <summary>The card in play.</summary>
    [JsonProperty("bingo_level_index")] public int LevelIndex { get; set; }

    /// <summary>The last card is full.</summary>
    [JsonProperty("bingo_is_completed")] public bool IsCompleted { get; set; }

    /// <summary>Of the card in play, in the order of filling.</summary>
    [JsonProperty("bingo_filled_cells")] public List<string>? FilledCellIds { get; set; } = [];

    /// <summary>On the card in play.</summary>
    [JsonProperty("bingo_milestone_energy_spent")] public int MilestoneEnergySpent { get; set; }

    [JsonProperty("bingo_initial_milestone_reported")] public bool InitialMilestoneReported { get; set; }

    /// <summary>All that was earned in this event, paid or not, by the ids of <see cref="BingoRewardIds"/>.</summary>
    [JsonProperty("bingo_pending_rewards"), JsonConverter(typeof(BingoPendingRewardsJsonConverter))]
    [AllowNull]
    public Dictionary<string, GenericRewardsData?> PendingRewards { get; set => field = value ?? []; } = [];
}

/// <summary>The ids under which a card's rewards are stored.</summary>
public static class BingoRewardIds
{
    public static string ForCell(string? eventId, BingoBoardLevelConfigData level, BingoCellConfigData cell) => $"{Prefix(eventId, level)}_Cell_{cell.CellId}";

    public static string ForPattern(string? eventId, BingoBoardLevelConfigData level, string suffix) => $"{Prefix(eventId, level)}_{suffix}";

    public static string ForBoard(string? eventId, BingoBoardLevelConfigData level) => $"{Prefix(eventId, level)}_Board";

    private static string Prefix(string? eventId, BingoBoardLevelConfigData level) => $"{eventId}_Bingo_Level_{level.LevelId}";
}

/// <summary>An object with a property for each reward. Nothing at all reads as an empty map.</summary>
public sealed class BingoPendingRewardsJsonConverter : JsonConverter<Dictionary<string, GenericRewardsData?>>
{
    private static readonly GenericRewardsJsonConverter Rewards = new();

    public override Dictionary<string, GenericRewardsData?> ReadJson(
        JsonReader reader, Type objectType, Dictionary<string, GenericRewardsData?>? existingValue, bool hasExistingValue, JsonSerializer serializer)
    {
        Dictionary<string, GenericRewardsData?> map = [];
        if (reader.TokenType == JsonToken.Null)
            return map;
        foreach (var reward in JObject.Load(reader).Properties())
        {
            using var inner = reward.Value.CreateReader();
            inner.Read();
            map.Add(reward.Name, (GenericRewardsData?)Rewards.ReadJson(inner, typeof(GenericRewardsData), null, serializer));
        }

        return map;
    }

    public override void WriteJson(JsonWriter writer, Dictionary<string, GenericRewardsData?>? value, JsonSerializer serializer)
    {
        writer.WriteStartObject();
        foreach (var (id, rewards) in value ?? [])
        {
            writer.WritePropertyName(id);
            Rewards.WriteJson(writer, rewards, serializer);
        }

        writer.WriteEndObject();
    }
}
