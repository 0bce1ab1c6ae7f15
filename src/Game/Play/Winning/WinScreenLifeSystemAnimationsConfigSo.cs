namespace Oravine.Game.Play.Winning;

/// <summary>When the parts of the win screen come in. Each time counts from the part before, in seconds.</summary>
public sealed record WinScreenLifeSystemAnimationsConfigSo
{
    private static WinScreenLifeSystemAnimationsConfigSo? _default;

    public static WinScreenLifeSystemAnimationsConfigSo Default => _default ??= SettingsFile.Load<WinScreenLifeSystemAnimationsConfigSo>("win-screen");

    public required float CongratsStartTime { get; init; }

    /// <summary>From the headline to the coins.</summary>
    public required float CurrencyStartTime { get; init; }

    public required float CurrencyCountDuration { get; init; }

    /// <summary>From the coins to the badge that doubles them.</summary>
    public required float MultiplierDelay { get; init; }

    /// <summary>How long that badge is on its way.</summary>
    public required float MultiplierDuration { get; init; }

    /// <summary>From the coins to the chest's progress.</summary>
    public required float CurrencyAnimationDuration { get; init; }

    public required float GiftProgressDuration { get; init; }

    /// <summary>How long a full chest shakes before it is opened.</summary>
    public required float ChestOpenDelay { get; init; }

    /// <summary>From the moment the player comes back from a chest until the rest follows.</summary>
    public required float ChestReturnAnimationsContinueDelay { get; init; }

    /// <summary>From the first moment until a tap may hurry the rest along: who taps shooters would miss it otherwise.</summary>
    public required float HurryDelay { get; init; }
}
