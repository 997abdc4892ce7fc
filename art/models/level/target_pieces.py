"""The standing target in pieces."""
from kit import *

burst("target", 18)
