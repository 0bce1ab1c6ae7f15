using Newtonsoft.Json;

namespace Oravine.Game.Interface.Screens.Popups;

/// <summary>Data of a pop-up whose texts are chosen at run time.</summary>
public interface IDynamicTextPopupData
{
    List<DynamicLocalizationData>? DynamicLocalizationList { get; set; }
}

/// <param name="Key">Names the text element that is filled.</param>
/// <param name="Value">The key of the text to show there.</param>
public sealed record DynamicLocalizationData(
    [property: JsonProperty("keyName")] string Key,
    [property: JsonProperty("localizationKey")] string? Value,
    [property: JsonProperty("localizationStringParameters")] object?[]? Parameters = null);
