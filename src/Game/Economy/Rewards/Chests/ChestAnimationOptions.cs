namespace Oravine.Game.Economy.Rewards.Chests;

/// <summary>When each part of the chest screen comes in: seconds from its opening.</summary>
public sealed record GiftClaimScreenAnimationOptions
{
    public static GiftClaimScreenAnimationOptions Shipped => field ??= SettingsFile.Load<GiftClaimScreenAnimationOptions>("chest-screen");

    public float LetterEnterTime { get; init; } = 0.5f;

    public float ChestEnterTime { get; init; } = 0.5f;

    public float GiftsAnimationTime { get; init; } = 2;

    public float ClaimButtonActivationTime { get; init; } = 1.8f;

    public ChestAnimationOptions Chest { get; init; } = new();
}

/// <summary>When the lights of a chest come on: seconds from its first shake.</summary>
public sealed record ChestAnimationOptions
{
    /// <summary>The lid flies open then.</summary>
    public float ObjectBlastParticleActivationTime { get; init; } = 1.45f;

    public float ChestSittingParticleActivationTime { get; init; } = 1.45f;

    public float ChestInnerParticleActivationTime { get; init; } = 1.55f;
}
