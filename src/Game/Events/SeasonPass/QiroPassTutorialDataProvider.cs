using Oravine.Game.Interface.Tutorials;

namespace Oravine.Game.Events.SeasonPass;

/// <summary>Knows whether the pass was explained.</summary>
public interface IQiroPassTutorialDataProvider
{
    bool IsTutorialSeen(string? subType);
}

/// <inheritdoc cref="IQiroPassTutorialDataProvider"/>
public sealed class QiroPassTutorialDataProvider(TutorialsDataModel tutorials) : IQiroPassTutorialDataProvider
{
    public bool IsTutorialSeen(string? subType) => subType == QiroPassLiveOpConst.SeasonalPass && tutorials.IsSeenFtue(subType);
}
