using Oravine.Game.Base.Configuration.Steps;

namespace Oravine.Game.Base.Configuration.Sticky;

/// <summary>Hands each feature its list of events.</summary>
public sealed class UpdateResolvedStickyGameConfigDataCommand(ConfigurationSteps steps)
{
    /// <summary>The events without the nulls that a document may have among them.</summary>
    public static List<T> Sanitize<T>(List<T>? events) where T : class => events?.FindAll(entry => entry != null) ?? [];

    public void Execute(StickyGameConfig? stickyGameConfig)
    {
        foreach (var feature in steps.Features)
            feature.ApplySticky(stickyGameConfig);
    }
}
