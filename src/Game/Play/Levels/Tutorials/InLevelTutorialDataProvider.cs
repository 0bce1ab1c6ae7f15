using Oravine.Game.Base.Configuration;
using Oravine.Game.Interface.Tutorials;

namespace Oravine.Game.Play.Levels.Tutorials;

/// <summary>Where the backend places tutorials.</summary>
public interface IInLevelTutorialDataProvider
{
    /// <summary>None when the configuration has no such section.</summary>
    IReadOnlyDictionary<string, InLevelTutorialData>? DataByFeatureToggleName { get; }
}

public sealed class InLevelTutorialDataProvider(ConfigurationResolver configuration) : IInLevelTutorialDataProvider
{
    public IReadOnlyDictionary<string, InLevelTutorialData>? DataByFeatureToggleName =>
        configuration.AdminConfiguration?.Tutorials?.InLevelTutorialDataByFeatureToggleName;
}
