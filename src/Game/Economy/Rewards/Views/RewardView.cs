namespace Oravine.Game.Economy.Rewards.Views;

/// <summary>One reward, as a holder shows it. It fills the wrapper that it is put in.</summary>
public abstract class RewardView : Component
{
    public virtual void OnSpawned() => Owner.Active = true;

    public virtual void OnDespawned() => Owner.Active = false;
}

/// <summary>A reward that another feature draws, such as a card of the album.</summary>
public abstract class BaseContainerView : RewardView
{
    public abstract void Initialize(object? data);
}

/// <summary>Builds views and gives them their services. A view is used once, because its wrapper restyles it.</summary>
public sealed class RewardsFactory<T>(Container container) where T : RewardView
{
    public T Create(Func<T> prefab)
    {
        var view = prefab();
        container.InjectTree(view.Owner);
        view.OnSpawned();
        return view;
    }
}
