/*
 * Wraps a linked list as a queue: items join at the tail and leave at the head, while Worker
 * strikes out waiting tasks through the exposed List.
 */
using System.Collections;

namespace Talvori;

/// <summary>First in, first out, with a list that may be edited in place.</summary>
public sealed class ManagedQueue<T> : IEnumerable<T>
{
    public LinkedList<T> List { get; } = new();
    public int Count => List.Count;

    public void Enqueue(T item) => List.AddLast(item);
    public T Peek() => First.Value;

    public T Dequeue()
    {
        var item = First.Value;
        List.RemoveFirst();
        return item;
    }

    public bool Contains(T item) => List.Contains(item);
    public bool Remove(T item) => List.Remove(item);
    public void Clear() => List.Clear();

    public void RemoveAllMatching(Predicate<T> predicate)
    {
        for (var node = List.First; node is not null;)
        {
            // Read before the removal, because a removed node loses its link to the next one.
            var next = node.Next;
            if (predicate(node.Value))
                List.Remove(node);
            node = next;
        }
    }

    public IEnumerator<T> GetEnumerator() => List.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    /// <summary>
    /// Peek and Dequeue both pass through here, so an empty queue raises this before anything is
    /// removed.
    /// </summary>
    LinkedListNode<T> First => List.First ?? throw new InvalidOperationException("The queue is empty");
}
