using Newtonsoft.Json;
using Oravine.Game.Base.Common;

namespace Oravine.Game.Puzzle.Model.Layout;

/// <summary>What has to happen before a locked group opens.</summary>
public sealed class UnlockConditionData
{
    /// <summary>The group that the condition unlocks.</summary>
    [JsonProperty("id")]
    public int Id { get; set; }

    [JsonProperty("condition")]
    public UnlockConditionType Condition { get; set; }

    [JsonProperty("goal")]
    public int Goal { get; set; }

    /// <summary>The one colour that counts; negative for any.</summary>
    [JsonProperty("color_index")]
    public int ColorIndex { get; set; } = -1;

    public BindableProperty<int> Progress { get; } = new();

    public UnlockConditionData Clone()
    {
        var copy = new UnlockConditionData { Id = Id, Condition = Condition, Goal = Goal, ColorIndex = ColorIndex };
        copy.Progress.Value = Progress.Value;
        return copy;
    }
}

public enum UnlockConditionType
{
    RemoveMachinesFromQueue = 0,
    DestroyCells = 1,
}
