using Oravine.Game.Base.Kits.Scenarios;

namespace Oravine.Game.Events.SeasonPass.Path;

/// <summary>The scrolling path of missions, as those who move it see it. Only the rows in sight have a view.</summary>
public interface IQiroPassMissionsAdapter
{
    QiroPassMissionParams Parameters { get; }

    bool IsInitialized { get; }

    /// <summary>The player's finger holds it.</summary>
    bool IsDragging { get; }

    IReadOnlyList<QiroPassMissionItemData> Data { get; }

    /// <summary>The view of an item, if it is in sight.</summary>
    QiroPassMissionRewardsViewHolder? GetRow(int itemIndex);

    void SetQiroPassMissionItems(List<QiroPassMissionItemData> items);

    /// <summary>Jumps to an item.</summary>
    void InitialScrollTo(int itemIndex);

    /// <param name="viewportOffset">Where in the window, as a part of its height.</param>
    /// <param name="itemPivot">Which point of the item, as a part of its height; it may lie outside.</param>
    void ScrollTo(int itemIndex, float viewportOffset, float itemPivot);

    /// <summary>Shows a changed item anew, if it is in sight.</summary>
    void Refresh(int itemIndex);
}

/// <summary>What the path's animations use besides its rows.</summary>
/// <param name="StaticBarElement">A piece of the line that is seen only while the line moves.</param>
/// <param name="FtueLock">Covers the path while the tutorial scrolls it.</param>
public sealed record QiroPassMissionParams(
    QiroPassPathRewardsConfig PathRewardsConfig, Element? StaticBarElement, ScenarioBase? LastMissionBarFill, ScenarioBase? LastMissionOverflowBarFill, Element? FtueLock);

/// <summary>The view of one row. Each kind of row does what it can and lets the rest be.</summary>
public abstract class QiroPassMissionRewardsViewHolder
{
    public virtual void UpdateView(QiroPassMissionItemData item) { }

    /// <summary>Called before the row is used for another item.</summary>
    public abstract void UnloadVisualState();

    public abstract bool CanPresentModelType(QiroPassMissionItemData item);

    public virtual Task UnlockMissionBorder() => Task.CompletedTask;

    public virtual Task LockMissionBorder() => Task.CompletedTask;

    public virtual Task PlayUnlockMissionIndexScenario() => Task.CompletedTask;

    public virtual Task PlayFreeRewardClaimAppearScenario() => Task.CompletedTask;

    public virtual Task PlayPaidRewardClaimAppearScenario() => Task.CompletedTask;

    public virtual Task PlayUnlockPaidPathRewardScenario() => Task.CompletedTask;

    public virtual void SetVaultUnlockedState(bool passIsPurchased) { }

    public virtual void SetVaultInitialProgress() { }

    /// <summary>Whether the vault's row shows how far its mission has come.</summary>
    public virtual void UpdateMissionProgressStateBar(bool isShown) { }

    public virtual void CancelVaultAnimations() { }

    public virtual void PlayVaultActivationAnimation() { }

    public virtual Task PlayVaultProgress(bool triggerProgressAnimation) => Task.CompletedTask;
}
