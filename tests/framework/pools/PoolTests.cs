/*
 * Checks the object pools and the counting semaphore. The plain pool is tested with numbered
 * strings, so that an element's name tells when it was made; the other two use Coin components in
 * a scene.
 */
using Tumble.Objects;

namespace Talvori.Tests.Pools;

public class PoolTests : FrameworkTest
{
    class Coin : Component;

    [Fact]
    public void Released_elements_are_used_again_the_last_first()
    {
        int made = 0;
        var destroyed = new List<string>();
        var pool = new ObjectPool<string>(() => $"{++made}", destroyed.Add) { MaximumInactiveElements = 2 };
        string[] taken = [pool.Get(), pool.Get(), pool.Get()];
        // "1" and "2" fill the two waiting places, so "3" is destroyed.
        foreach (string element in taken)
            pool.Release(element);
        // Releasing a waiting element again, or one the pool did not make, changes nothing;
        // otherwise "1" could be handed out twice.
        pool.Release(taken[0]);
        pool.Release("stranger");

        Assert.Equal(["3"], destroyed);
        Assert.Equal((2, 0, 2), (pool.Count, pool.Active, pool.Inactive));
        Assert.Equal("2", pool.Get());

        // "2" is out and "1" waits, so "4" and "5" are made to have three waiting, beyond the
        // maximum of 2. Clear then drops those three and leaves "2" counted as active.
        pool.Populate(3);
        Assert.Equal((4, 5), (pool.Count, made));
        pool.Clear();
        Assert.Equal((1, 1), (pool.Count, pool.Active));
        Assert.DoesNotContain("2", destroyed);
    }

    [Fact]
    public void An_element_that_was_destroyed_while_it_waited_is_passed_over()
    {
        var pool = new ComponentObjectPool<Coin>();
        var first = pool.Get();
        var second = pool.Get();
        Assert.Same(first.Object, second.Object);
        pool.Release(first);
        pool.Release(second);
        // The second coin was released last and would be next, so Get has to pass it over, and it
        // no longer counts.
        EngineObject.Destroy(second);
        Assert.Same(first, pool.Get());
        Assert.Equal(1, pool.Count);
    }

    [Fact]
    public void Copies_of_a_template_hang_below_the_parent()
    {
        var template = new SceneObject("coin");
        template.Add<Coin>();
        template.Transform.LocalScale = new(2);
        var parent = new SceneObject("parent");
        parent.Transform.LocalScale = new(4);
        int created = 0;
        var pool = new TemplateObjectPool<Coin>(template, parent, applyScale: true, objectCreated: _ => created++);

        var coin = pool.Get();
        Assert.Equal("/parent/coin", coin.Object.Path);
        // The local scale stays the template's 2, although the parent is scaled by 4.
        Assert.Equal(2, coin.Transform.LocalScale.X, 1e-4f);
        pool.Release(coin);
        Assert.Same(coin, pool.Get());
        Assert.Equal(1, created);
        // The cast picks the constructor that takes a template.
        Assert.Throws<ArgumentException>(() => new TemplateObjectPool((SceneObject?)null));
    }

    [Fact]
    public void A_semaphore_tells_of_the_first_and_the_last()
    {
        var diary = "";
        var semaphore = new Semaphore();
        semaphore.Locked += () => diary += "locked ";
        semaphore.Unlocked += () => diary += "unlocked ";
        // Two raises need two releases: the count goes 1, 2, 1, 0, and only the steps from and to
        // 0 raise an event.
        semaphore.Raise();
        semaphore.Raise();
        semaphore.Release();
        Assert.Equal("locked ", diary);
        semaphore.Release();
        Assert.Equal("locked unlocked ", diary);
        Assert.Contains("Value is 0 when trying to release", Assert.Throws<InvalidOperationException>(semaphore.Release).Message);
        Assert.True(semaphore.IsUnlocked);
    }
}
