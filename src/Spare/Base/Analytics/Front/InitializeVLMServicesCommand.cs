using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Base.Analytics.Front;

/// <summary>Makes sure that the analytics front exists, and so that the session is counted.</summary>
public sealed class InitializeVLMServicesCommand : ICommand
{
    public void Execute() => ServiceLocator.Get<VLMAnalytics>();
}
