namespace Oravine.Game.Interface.Widgets;

/// <summary>Lays pages side by side in its element, each as wide as the element itself.</summary>
public sealed class PagerController(IReadOnlyList<PageItem> items) : Component
{
    /// <summary>Null before the first frame.</summary>
    public PagingManager? Pages { get; private set; }

    public void OpenSlowly(int index) => Pages?.OpenPageSlowly(0, index);

    protected override void OnStart()
    {
        Pages = new(((Element)Owner).Rect.Width);
        foreach (var item in items)
            Pages.AddPageItem(item);
        Pages.OpenPage(0);
    }
}
