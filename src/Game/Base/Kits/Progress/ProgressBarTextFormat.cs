namespace Oravine.Game.Base.Kits.Progress;

/// <summary>Writes a progress value in one of five ways.</summary>
public sealed class ProgressBarTextFormat
{
    public string Format { get; init; } = "{0}/{1}";

    /// <summary>"Progress", "Format", "Value", "Percentage" or "Difference".</summary>
    public string CustomizationOptionValue { get; init; } = "Format";

    public bool UseCommas { get; init; }

    /// <summary>All but "Progress" count from the start.</summary>
    public string ByCustomizationOptions(float current, float start, float target)
    {
        var (done, all) = ((int)(current - start), (int)(target - start));
        return CustomizationOptionValue switch
        {
            "Format" => string.Format(Format, Number(done), Number(all)),
            "Value" => Number(done),
            "Percentage" => $"{(all == 0 ? 0 : (long)done * 100 / all)}%",
            "Difference" or "difference" => Number(Math.Max(0, Math.Min(all - done, all))),
            _ => $"{(int)current}",
        };
    }

    private string Number(int value) => UseCommas ? Localisation.Number(value) : value.ToString();
}
