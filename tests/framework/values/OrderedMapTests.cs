/*
 * Runs the same 5000 random steps on an OrderedMap and on the OrderedDictionary of .NET and
 * compares them throughout; the fixed seed makes a failure repeatable.
 */
namespace Talvori.Tests.Values;

public class OrderedMapTests
{
    [Fact]
    public void It_keeps_the_order_of_its_entries_however_many_come_and_go()
    {
        var map = new OrderedMap<int>();
        var expected = new OrderedDictionary<string, int>();
        var random = new Random(1);
        for (int i = 0; i < 5000; i++)
        {
            // The second half works on six keys only, so these come and go often among the others
            // that stay.
            string key = random.Next(i < 2500 ? 60 : 6).ToString();
            switch (random.Next(3))
            {
                case 0: Assert.Equal(expected.TryAdd(key, i), map.TryAdd(key, i)); break;
                case 1: Assert.Equal(expected.Remove(key), map.Remove(key)); break;
                case 2: map[key] = expected[key] = i; break;
            }
            Assert.Equal(expected.TryGetValue(key, out int value), map.TryGetValue(key, out int found));
            Assert.Equal(value, found);
        }
        Assert.Equal(expected.ToList(), map.ToList());
    }
}
