namespace Oravine.Game.Play.Winning;

/// <summary>When the parts of the older win screen come in, in seconds. Each is read times <see cref="DurationMultiplier"/>.</summary>
public sealed class WinScreenLifeSystemAnimationsConfigSo
{
    private static WinScreenLifeSystemAnimationsConfigSo? _default;

    static WinScreenLifeSystemAnimationsConfigSo() => Stage.Closed += () => _default = null;

    public static WinScreenLifeSystemAnimationsConfigSo Default => _default ??= SettingsFile.Load<WinScreenLifeSystemAnimationsConfigSo>("win-screen");

    public float DurationMultiplier { get; set; } = 1;

    public required float CongratsStartTime { get => field * DurationMultiplier; init; }

    /// <summary>From the final amounts to the first box.</summary>
    public required float CurrencyAnimationDuration { get => field * DurationMultiplier; init; }

    /// <summary>From the first box to the second.</summary>
    public required float GiftProgressDuration { get => field * DurationMultiplier; init; }

    /// <summary>From the second box until full chests open.</summary>
    public required float ThemeProgressDuration { get => field * DurationMultiplier; init; }

    /// <summary>From the continue button to the video offer.</summary>
    public required float PlayButtonDuration { get => field * DurationMultiplier; init; }

    /// <summary>From the video offer to the home button.</summary>
    public required float RewardedButtonDuration { get => field * DurationMultiplier; init; }

    /// <summary>From the home button to the end.</summary>
    public required float HomeButtonDuration { get => field * DurationMultiplier; init; }

    public required float ChestOpenDelay { get => field * DurationMultiplier; init; }

    /// <summary>From the moment the player comes back from a chest until the rest follows.</summary>
    public required float ChestReturnAnimationsContinueDelay { get => field * DurationMultiplier; init; }

    public required float ChestReturnScreenFadeInDelay { get => field * DurationMultiplier; init; }

    /// <summary>From an amount to the badge that doubles it.</summary>
    public required float MultiplierDelay { get => field * DurationMultiplier; init; }

    /// <summary>How long that badge is on its way.</summary>
    public required float MultiplierDuration { get => field * DurationMultiplier; init; }

    /// <summary>Between two multipliers, on the league's screen.</summary>
    public required float MultiplierStepDelay { get => field * DurationMultiplier; init; }

    public required float ScreenOpenFadeAnimationDuration { get => field * DurationMultiplier; init; }

    public required float ScreenCloseFadeAnimationDuration { get => field * DurationMultiplier; init; }

    public required float ScreenCanvasGroupFadeInDuration { get => field * DurationMultiplier; init; }

    public required float ScreenCanvasGroupFadeOutDuration { get => field * DurationMultiplier; init; }

    public required float HomeButtonScaleDuration { get => field * DurationMultiplier; init; }
}
