using Oravine.Engine.Scenes;
using Oravine.Engine.Text;

namespace Oravine.Engine.Interface;

/// <summary>
/// Does the layouts that need it, once a frame before drawing: first all widths of a tree, then all heights, since
/// the height of a text follows from its width.
/// </summary>
public static class Layout
{
    private static readonly List<LayoutGroup> Groups = [];
    private static List<Element> _marked = [];
    private static List<Element> _running = [];

    static Layout()
    {
        Phases.Layout.Add(Run);
        Localisation.Changed += MarkLabels;
        Stage.Closed += () =>
        {
            Groups.Clear();
            _marked.Clear();
        };
    }

    internal static int Pass { get; private set; }

    internal static bool IsRunning { get; private set; }

    /// <summary>Does the layout of this element and all below it now.</summary>
    public static void Rebuild(Element element)
    {
        var wasRunning = IsRunning;
        IsRunning = true;
        Pass++;
        try
        {
            Arrange(element, Axis.Horizontal);
            Arrange(element, Axis.Vertical);
        }
        finally
        {
            IsRunning = wasRunning;
        }
    }

    internal static void Mark(Element element)
    {
        // An element that has just been switched off changes the layout around it.
        var marked = element.IsActive ? element : element.Parent as Element;
        if (!IsRunning && marked is { IsActive: true } && (HasLayout(marked) || marked.Parent is Element parent && HasLayout(parent)))
            _marked.Add(marked);
    }

    internal static void Enter(LayoutGroup group) => Groups.Add(group);

    internal static void Leave(LayoutGroup group) => Groups.Remove(group);

    private static void Run()
    {
        foreach (var group in Groups)
        {
            if (group.HasNewSize)
                _marked.Add(group);
        }

        if (_marked.Count == 0)
            return;
        (_running, _marked) = (_marked, _running);
        var firstPass = Pass;
        foreach (var element in _running)
        {
            if (element.Exists() && element.IsActive && RootOf(element) is { } root && root.ArrangedIn <= firstPass)
                Rebuild(root);
        }

        _running.Clear();
    }

    // In another language every word has another width.
    private static void MarkLabels()
    {
        foreach (var scene in Stage.Scenes.Loaded)
        {
            foreach (var label in scene.GetAllBelow<Label>())
                label.MarkLayout();
        }
    }

    // The highest element whose size or arrangement depends on the given one.
    private static Element? RootOf(Element element)
    {
        var root = HasLayout(element) ? element : null;
        for (var parent = element.Parent as Element; parent != null && HasLayout(parent); parent = parent.Parent as Element)
            root = parent;
        return root;
    }

    private static bool HasLayout(Element element) => element is LayoutGroup || element.FitWidth || element.FitHeight;

    private static void Arrange(Element element, Axis axis)
    {
        element.ArrangedIn = Pass;
        var isPlacedByParent = element is { Parent: LayoutGroup, IgnoreLayout: false };
        if (!isPlacedByParent && (axis == Axis.Horizontal ? element.FitWidth : element.FitHeight))
            element.FitTo(axis, element.Measure(axis).Preferred);
        element.ArrangeChildren(axis);
        foreach (var child in element.Children)
        {
            if (child is Element { Active: true } below)
                Arrange(below, axis);
        }
    }
}
