using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Play.GameLoop;

/// <summary>Answers from the puzzle's part of the configuration; 0 until that has arrived.</summary>
public interface IGumbrookConfigService
{
    /// <summary>The free play-ons for a full holder that every player has at first.</summary>
    int GetFreeOutOfSpace { get; }

    /// <summary>The coins for a win. Only hard and super-hard levels pay more than the others.</summary>
    int GetLevelCoins(LevelDifficulty difficulty);
}

public sealed class GumbrookConfigService(ILogger logger) : IGumbrookConfigService, IListener
{
    private GumbrookGameSettingsConfig? _settings;

    public int GetFreeOutOfSpace => _settings?.FreePlayOn?.OutOfSpace ?? 0;

    public void Listen(Subscriptions signals) =>
        signals.On(SignalBus.Get<UpdateAdminOnlyRuntimeDataSignal>(), config => _settings = config?.GumbrookGameSettings ?? new());

    public int GetLevelCoins(LevelDifficulty difficulty)
    {
        if (_settings?.LevelEarnings?.Main is not { } earnings)
        {
            logger.Error("Hole LevelEarnings is null", "VedevIvuve");
            return 0;
        }

        return difficulty switch
        {
            LevelDifficulty.Hard => earnings.HardLevelCoins,
            LevelDifficulty.SuperHard => earnings.SuperHardLevelCoins,
            _ => earnings.RegularLevelCoins,
        };
    }
}

[RootInstaller]
public sealed class GumbrookConfigInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<GumbrookConfigService>().AsInterfaces();
}
