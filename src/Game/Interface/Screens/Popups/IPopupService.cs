using Oravine.Game.Base.Kits;

namespace Oravine.Game.Interface.Screens.Popups;

/// <summary>Shows windows that are built from assets and take typed data.</summary>
public interface IPopupService
{
    void AssignPopupsContainer(IPopupsContainer popupsContainer);

    /// <summary>Ends when the pop-up stands; null when it could not be shown or was cancelled. Never fails.</summary>
    Task<IPopupView?> ShowAsync<TData>(IAsset asset, TData data, CancellationToken token = default);

    /// <summary>Parent of the pop-ups, for features that put something of their own among them.</summary>
    SceneObject? PopupsContainer { get; }
}

public interface IPopupView
{
    /// <summary>Raised when the pop-up is out of sight.</summary>
    event Action? OnClosed;

    bool IsClosed { get; }

    void Close();

    /// <summary>Plays the entrance.</summary>
    Task ShowAsync();

    /// <summary>Ends when the pop-up is out of sight.</summary>
    Task CloseAsync();

    void SetCanvasOrder(int sortingOrder);
}

/// <summary>Takes the data of a pop-up, on the root of its template.</summary>
public interface IPopupDataInitializable<in TData>
{
    void Initialize(TData data);
}

/// <summary>Looks at the data of any pop-up without knowing its type.</summary>
public interface IGenericPopupDataInitializable
{
    void HandleData(object? data);
}

public interface IPopupsContainer
{
    SceneObject Anchor { get; }
}

/// <summary>Places among the open pop-ups, the latest highest; counted from 0 again once all have closed.</summary>
public interface IPopupSortingOrderAllocator
{
    int GetSortingOrder();

    void OnPopupOpened();

    void OnPopupClosed();
}
