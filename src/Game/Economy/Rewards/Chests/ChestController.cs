/*
 * Plays the opening of one chest together with its three light effects. Prepare clears the lights
 * and closes the chest; PlayAnimation shakes it and sets a sequence that opens the lid and starts
 * the lights. That sequence is kept so that Hurry can complete it and Deactivate can kill it.
 * ChestPrefabContainer picks the pictures for each chest type.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.Winning;

namespace Oravine.Game.Economy.Rewards.Chests;

/// <summary>A large chest with its lights: it shakes, bursts open and glows.</summary>
public sealed class ChestController : Element, IScreenElement
{
    private readonly ParticleElement _objectBlastParticle = ChestParticles.Blast();
    private readonly ParticleElement _chestInnerParticle = ChestParticles.RisingSparks();
    private readonly PopInParticle _chestSittingParticle = new(ChestParticles.Halo());
    private Sequence? _opening;

    public ChestController(string closedArt, string openArt) : base("Chest stand")
    {
        Chest = new(560, closedArt, openArt);
        // The halo comes before the chest to lie behind it; the sparks and the blast come after
        // it.
        Content = [_chestSittingParticle, Chest, _chestInnerParticle, _objectBlastParticle];
    }

    public ChestAnimationController Chest { get; }

    public void Prepare()
    {
        // Kills an earlier opening first, which could otherwise open the chest again after it was
        // closed.
        Deactivate();
        Chest.PlayCloseAnimation();
    }

    /// <summary>
    /// With the default times the shake lasts 0.5 s, the chest rests until 1.45 s, then lid, blast
    /// and halo come together and the sparks follow at 1.55 s. Call Prepare before playing again.
    /// </summary>
    public void PlayAnimation()
    {
        var times = GiftClaimScreenAnimationOptions.Shipped.Chest;
        Chest.Shake();
        _opening = new Sequence()
            .InsertCallback(times.ObjectBlastParticleActivationTime, Chest.PlayOpenAnimation)
            .InsertCallback(times.ObjectBlastParticleActivationTime, () => _objectBlastParticle.Source.Play())
            .InsertCallback(times.ChestInnerParticleActivationTime, () => _chestInnerParticle.Source.Play())
            .InsertCallback(times.ChestSittingParticleActivationTime, () => _chestSittingParticle.PopIn(delay: 0, duration: 0.5f))
            .Unscaled().Of(this);
    }

    /// <summary>Opens now, if it is about to.</summary>
    public void Hurry() => _opening?.Complete();

    public void Activate() => PlayAnimation();

    public void Deactivate()
    {
        _opening?.Kill();
        _objectBlastParticle.Source.Stop(clear: true);
        _chestInnerParticle.Source.Stop(clear: true);
        _chestSittingParticle.Deactivate();
    }
}

/// <summary>Makes the chest of each type.</summary>
public sealed class ChestPrefabContainer : PrefabContainer
{
    /// <summary>
    /// Gives a factory, not a chest: each call of it makes a new one. A type without an entry
    /// throws here, before any factory is called. ChestGold, for example, gives
    /// "icons/chest-violet" and "icons/chest-violet-open".
    /// </summary>
    public Func<ChestController> GetChestPrefabByChestType(ChestType chestType) => chestType switch
    {
        ChestType.ContentChest or ChestType.CoinChest or ChestType.ChestCopper => () => new("icons/chest", "icons/chest-wood-open"),
        ChestType.WinStreakChest or ChestType.CoinChestRed => Coloured("red"),
        ChestType.ChestGold or ChestType.CoinChestPurple => Coloured("violet"),
        ChestType.ChestSilver or ChestType.CoinChestBlue => Coloured("blue"),
        ChestType.RoomRewardChest => Coloured("green"),
        _ => throw new KeyNotFoundException($"There is no chest of the type {chestType}"),
    };

    private static Func<ChestController> Coloured(string colour) => () => new($"icons/chest-{colour}", $"icons/chest-{colour}-open");
}
