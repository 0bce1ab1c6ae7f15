using Oravine.Game.Base.Network.ClientConfiguration;

namespace Oravine.Game.Base.Configuration;

/// <summary>How features read the configuration. Each document is none until the start has got it.</summary>
public interface IReadOnlyConfigurationResolver
{
    /// <summary>The merge of the remote values and the backend's document.</summary>
    GameConfig? Configuration { get; }

    /// <summary>The backend's document alone.</summary>
    GameConfig? AdminConfiguration { get; }

    AdditionalGameConfig? AdditionalGameConfig { get; }
}
