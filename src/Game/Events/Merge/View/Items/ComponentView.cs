namespace Oravine.Game.Events.Merge.View.Items;

/// <summary>
/// One thing that an item or a cell of a merge board can show. The template decides which of them it has, so whoever
/// wants one asks for it and goes on without.
/// </summary>
public abstract class ComponentView : Component
{
    /// <summary>Makes the view ready for the next item.</summary>
    public abstract void Reset();
}

public abstract class InitializableComponentView : ComponentView
{
    public abstract void Initialize();
}

public abstract class InitializableComponentView<TData> : ComponentView
{
    public abstract void Initialize(TData data);
}

public abstract class InitializableComponentView<TData1, TData2> : ComponentView
{
    public abstract void Initialize(TData1 data1, TData2 data2);
}

public abstract class InitializableComponentView<TData1, TData2, TData3> : ComponentView
{
    public abstract void Initialize(TData1 data1, TData2 data2, TData3 data3);
}
