using System.Globalization;

namespace Oravine.Game.Play.Boosters.PreBoosters;

/// <summary>What the backend sets about a helper; each kind has its own entries.</summary>
public sealed class GenericPreBoosterConfig
{
    public Dictionary<string, object?>? Metadata { get; set; }

    /// <summary>0 for an entry that is missing or no number.</summary>
    public int GetInt(string key) =>
        double.TryParse(Convert.ToString(Metadata?.GetValueOrDefault(key), CultureInfo.InvariantCulture), CultureInfo.InvariantCulture, out var value) ? (int)value : 0;
}
