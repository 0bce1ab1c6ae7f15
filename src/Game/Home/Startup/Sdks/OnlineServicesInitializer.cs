using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Home.Startup.Sdks;

/// <summary>The platform's own online services.</summary>
public interface IOnlineServicesSdk
{
    Task InitializeAsync(string environment);
}

/// <summary>Stands in for them: a desktop has none, and nothing leaves the machine.</summary>
public sealed class StandInOnlineServices : IOnlineServicesSdk
{
    /// <summary>None before the start.</summary>
    public string? Environment { get; private set; }

    public Task InitializeAsync(string environment)
    {
        Environment = environment;
        return Task.CompletedTask;
    }
}

/// <summary>Starts the platform's online services with its scene. Nothing depends on how that ends.</summary>
public sealed class OnlineServicesInitializer(IOnlineServicesSdk sdk) : Component
{
    private const string Environment = "production";

    protected override void OnCreate() => Initialize().Forget();

    private async Task Initialize()
    {
        try
        {
            await sdk.InitializeAsync(Environment);
            CoreLogger.Log("The online services are initialised");
        }
        catch (Exception e)
        {
            CoreLogger.LogError($"The online services can't be initialised: {e}");
        }
    }
}
