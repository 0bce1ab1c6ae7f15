namespace Oravine.Game.Events.Merge.View;

/// <summary>A part of a merge game's screen that is shown with something, and let go again.</summary>
public interface IInitializable<in TData>
{
    void Initialize(TData data);

    void Deinitialize();
}

/// <inheritdoc cref="IInitializable{TData}"/>
public interface IInitializable<in TData1, in TData2>
{
    void Initialize(TData1 data1, TData2 data2);

    void Deinitialize();
}

/// <inheritdoc cref="IInitializable{TData}"/>
public interface IInitializable<in TData1, in TData2, in TData3>
{
    void Initialize(TData1 data1, TData2 data2, TData3 data3);

    void Deinitialize();
}
