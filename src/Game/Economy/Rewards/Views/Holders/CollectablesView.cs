using Oravine.Game.Base.Common;

namespace Oravine.Game.Economy.Rewards.Views.Holders;

/// <summary>Lets claimed rewards fly out of the place where they were won. It grants nothing.</summary>
public class CollectablesView(EntityWrappers entityWrappers) : RewardsHolderViewBase(entityWrappers)
{
    private IReadOnlyList<CollectableEntityWrapperView>? _activeCollectables;

    /// <summary>The share of the longest flight that is waited at the end.</summary>
    public float CollectableAnimationDelayPercentage { get; init; } = 0.75f;

    /// <summary>Nothing is shown before <see cref="PlayCollectAnimation"/>.</summary>
    public override void SetRewards(
        GenericRewardsData? rewardsData, TooltipAnalyticData tooltipAnalyticData = default, TooltipViewPayload? tooltipView = null)
    {
    }

    /// <param name="anchor">In the world.</param>
    public async Task PlayCollectAnimation(Vector3 anchor, GenericRewardsData rewards, CancellationToken cancellationToken = default)
    {
        cancellationToken.ThrowIfCancellationRequested();
        RewardsHolder.ClearViews();
        Owner.WorldPosition = anchor;
        var collectables = _activeCollectables = RewardsHolder.CreateCollectableEntities(rewards);
        OnPreCollectAnimation();

        using var cancelling = cancellationToken.Register(CancelCollectAnimation);
        try
        {
            var animationLength = 0f;
            foreach (var collectable in collectables)
            {
                cancellationToken.ThrowIfCancellationRequested();
                await collectable.PlayCollectAnimation(cancellationToken).WaitAsync(cancellationToken);
                animationLength = MathF.Max(animationLength, collectable.GetAnimationLength());
            }

            var milliseconds = (int)(MathF.Round(animationLength * 1000) * CollectableAnimationDelayPercentage);
            await Wait.Seconds(milliseconds / 1000.0, cancellationToken);
        }
        finally
        {
            // The token may end the wait before it reaches the registration.
            if (_activeCollectables == collectables && cancellationToken.IsCancellationRequested)
                CancelCollectAnimation();
            if (_activeCollectables == collectables)
                _activeCollectables = null;
        }
    }

    public void CancelCollectAnimation()
    {
        foreach (var collectable in _activeCollectables ?? [])
            collectable.CancelCollectAnimation();
        _activeCollectables = null;
        RewardsHolder.ClearViews();
    }

    protected virtual void OnPreCollectAnimation()
    {
    }
}

/// <summary>Collectables with a sign between them, such as a plus.</summary>
public sealed class CollectablesViewWithSeparator(EntityWrappers entityWrappers, Func<SceneObject> separatorPrefab) : CollectablesView(entityWrappers)
{
    private SceneObject? _separatorInstance;
    private SceneObject? _parent;
    private int? _index;

    /// <summary>Holds for the next animation only. The separator keeps the place that it was given first.</summary>
    public void SetIndexAndParentToPlaceSeparator(int? index, SceneObject? parent) => (_index, _parent) = (index, parent);

    protected override void OnPreCollectAnimation()
    {
        _separatorInstance?.Active = false;
        if (_index is not { } index || _parent == null)
            return;

        if (_separatorInstance == null)
        {
            _parent.Add(_separatorInstance = separatorPrefab());
            _separatorInstance.SiblingIndex = index;
        }

        _separatorInstance.Active = true;
        _index = null;
    }
}
